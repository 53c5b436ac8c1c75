export { FeedContainer } from './FeedContainer';
export type { FeedCategory, FeedItem, FeedMedia } from './records';
