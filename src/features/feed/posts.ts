import { readPost } from './slices/readPost';
import { defineFeedReads } from './slices/reads';

/** Of the posts; in the marketplaces the same feed holds listings. */
export const { getPage: getPosts, search: searchPosts } = defineFeedReads({
  name: 'FEED_POSTS',
  type: 'POST',
  read: readPost,
});
