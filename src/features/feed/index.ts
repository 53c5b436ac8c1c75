export { FeedContainer } from './FeedContainer';
