import type { FeedPost } from '../records';

export type PostChange = (post: FeedPost) => FeedPost;

/** The count changes only together with the mark: the response may repeat what the list already has. */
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
