import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { listOf } from '#/core/read';
import { defineSlice } from '#/core/slice';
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
