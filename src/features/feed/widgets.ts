export { ALL, FeedTabs } from './FeedTabs';
