export { FeedContainer } from './FeedContainer';
export type { FeedCategory, FeedFilter, FeedItem, FeedMedia, FeedSearch } from './records';
