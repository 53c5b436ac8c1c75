import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { listOf } from '#/core/platform/read';
import type { LinkPage } from '../records';

export const START_PAGE = 0;

export const getMore = defineOperation({
  type: 'GET_MORE_QUENZO',
  request: (pageId: number, appId: number | undefined, token: Token) => {
    const app = appId || AppConfig.APP_ID;
    return pageId === START_PAGE
      ? api.get(path`/api/app/link-pages/${app}/start`, token)
      : api.get(path`/api/app/link-pages/${app}/page/${pageId}`, token);
  },
  pick: ({ data }: { data: LinkPage }) => ({ ...data, children: listOf(data.children) }),
});

export const MoreReducer = defineSlice({
  /** The entries of the page in `more`. */
  moreList: [] as LinkPage[],
})
  // `more` is the page that is shown.
  .follow(
    getMore,
    { loading: 'isMoreLoading', error: 'moreError', result: 'more', startsEmpty: true },
    { start: { moreList: [] }, success: ({ children }) => ({ moreList: children }) },
  );
