import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { listOf } from '#/core/read';
import { asyncFields, createReducer } from '#/core/reducer';
import type { LinkPage } from '../records';

interface MoreState {
  isMoreLoading: boolean;
  /** The page shown. */
  more: LinkPage | null;
  /** Its entries. */
  moreList: LinkPage[];
  moreError: string | null;
}

const initial: MoreState = { isMoreLoading: false, more: null, moreList: [], moreError: null };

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

const fields = asyncFields<MoreState>();

export const MoreReducer = createReducer(initial, {
  ...fields(getMore, {
    loading: 'isMoreLoading',
    error: 'moreError',
    result: 'more',
    start: { more: null, moreList: [] },
    success: ({ children }) => ({ moreList: children }),
  }),
});
