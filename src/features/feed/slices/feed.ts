import { defineOperation, isNotRefused, isStatusOk } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, numberOf, textOf } from '#/core/platform/read';
import type { ApiResponse } from '#/core/platform/records';
import type { AppContextValue } from '#/core/user/appContext';
import type { FeedCategory, FeedReportRequest } from '../records';

const readCategory = (category: FeedCategory): FeedCategory => ({
  ...category,
  id: numberOf(category.id),
  name: textOf(category.name),
  subcategories: listOf(category.subcategories).map(readCategory),
});

/** The category tree of the feed and the marketplaces. */
export const readCategories = (body: { data: FeedCategory[] }): FeedCategory[] =>
  wholeList(body.data).rows.map(readCategory);

/** The second branch of the platform's category tree contains the post categories. */
export function postCategoriesOf([, posts]: FeedCategory[]): FeedCategory[] {
  if (!posts) throw new TypeError('The tree has no posts');
  return listOf(posts.subcategories);
}

type Visitor = Pick<AppContextValue, 'account' | 'token'>;

export const getCategories = defineOperation({
  type: 'GET_FEED_CATEGORIES',
  request: ({ account, token }: Visitor, appId?: number | string | null) =>
    account
      ? api.get(path`/api/marketplacefeed/categories`, token, { app_id: appId || null })
      : api.get(path`/api/public/marketplacefeed/categories`, null),
  accept: isNotRefused,
  pick: readCategories,
  afterSuccess: tree => [{ type: 'GET_POST_CATEGORIES_SUCCESS', payload: postCategoriesOf(tree) }],
});

/** Reports a post or a marketplace listing. */
export const reportFeed = defineOperation({
  type: 'REPORT_FEED',
  request: (report: FeedReportRequest, token: Token) => api.post(path`/api/feed/post/report`, token, report),
  accept: isStatusOk,
  pick: (body: ApiResponse) => body,
  notice: 'reason',
});

export const FeedReducer = defineSlice({
  postCategories: [] as FeedCategory[],
})
  // `feedCategories` is the whole tree: marketplace types and their categories.
  .follow(getCategories, {
    loading: 'isGetFeedCategoriesLoading',
    error: 'getFeedCategoriesError',
    result: 'feedCategories',
    empty: [],
  })
  .on('GET_POST_CATEGORIES_SUCCESS', postCategories => ({
    isGetFeedCategoriesLoading: false,
    postCategories,
  }))
  .follow(reportFeed, {
    loading: 'isReportFeedLoading',
    error: 'reportFeedError',
    result: 'reportFeedSuccess',
  });
