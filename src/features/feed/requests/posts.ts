import { defineOperation, isNotRefused } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { onlyRefusals } from '#/core/forms/useRemoteToggle';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type { FeedCategory, FeedComment, FeedLiker } from '../records';
import { readPost } from './readPost';
import { defineFeedReads } from './reads';

type Id = number | string;

/** The requests for posts. The marketplaces read their listings from the same feed. */
export const { getPage: getPosts, search: searchPosts } = defineFeedReads({
  name: 'FEED_POSTS',
  type: 'POST',
  read: readPost,
});

/** The categories that a post can be assigned to. */
export const getPostCategories = defineOperation({
  type: 'GET_OWN_POST_CATEGORIES',
  request: (appId: Id, token: Token) =>
    api.get(path`/api/marketplace/listing/post/categories/${appId}`, token),
  accept: isNotRefused,
  pick: (body: { data?: FeedCategory[] }) =>
    listOf(body.data).map(({ id, name }) => ({ id: numberOf(id), name: textOf(name) })),
  notice: 'alert',
});

/** Gives a post a coin or takes it back. */
export const toggleMark = defineOperation({
  type: 'TOGGLE_COIN_MARK',
  request: (postId: number, appId: Id, token: Token) =>
    api.post(path`/api/feed/${postId}/toggle-like?app_id=${appId}`, token),
  pick: ({ data }: { data: { id: Id; hasQuerld: unknown } }) => ({
    id: numberOf(data.id),
    hasQuerld: isOn(data.hasQuerld),
  }),
  notice: onlyRefusals(message => notify.alert('Error', message)),
});

export const getLikers = defineOperation({
  type: 'GET_POST_LIKERS',
  request: (postId: number, token: Token) => api.get(path`/api/feed/${postId}/likes`, token),
  pick: (body: { data: FeedLiker[] }) =>
    wholeList(body.data).rows.map(liker => ({ ...liker, name: textOf(liker.name) })),
});

const readComment = (comment: FeedComment): FeedComment => ({
  ...comment,
  id: numberOf(comment.id),
  userName: textOf(comment.userName),
  comment: textOf(comment.comment),
  replies: listOf(comment.replies).map(readComment),
  sub_comments: listOf(comment.sub_comments).map(reply => ({
    ...reply,
    name: textOf(reply.name),
    comment: textOf(reply.comment),
  })),
});

export const getComments = defineOperation({
  type: 'GET_POST_COMMENTS',
  request: (postId: number, token: Token) => api.get(path`/api/feed/${postId}/comments`, token),
  pick: (body: { data: FeedComment[] }) => wholeList(body.data).rows.map(readComment),
});

interface NewComment {
  message: string;
  /** The id of the comment that this one replies to. */
  comment_id?: number;
}

export const addComment = defineOperation({
  type: 'ADD_POST_COMMENT',
  request: (postId: number, comment: NewComment, appId: Id, token: Token) =>
    api.post(path`/api/feed/${postId}/comment/new?app_id=${appId}`, token, comment),
  pick: (body: { data: FeedComment }) => readComment(body.data),
  // After a lost response the comment may exist, so the caller handles that case itself.
  notice: failure => {
    if (failure.kind === 'refused') notify.alert('Error', failure.message);
  },
});
