import type { FeedPost } from '../records';

export type PostChange = (post: FeedPost) => FeedPost;

/** Changes the count only if the mark changes: a list that was reloaded meanwhile already includes both. */
export const withMark =
  (hasQuerld: boolean): PostChange =>
  post => {
    const { data } = post;
    if (data.hasQuerld === hasQuerld) return post;
    return { ...post, data: { ...data, hasQuerld, querlsSum: data.querlsSum + (hasQuerld ? 1 : -1) } };
  };

export const withComments =
  (commentsSum: number): PostChange =>
  post => ({ ...post, data: { ...post.data, commentsSum } });
