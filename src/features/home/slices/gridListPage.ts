import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { NavigationItem } from '../records';

interface GridListPageState {
  /** True while a page loads, despite its name. */
  isGetGridListDataSuccess: boolean;
  /** The items of each page, by its id: a page may lie below another one. */
  gridListData: Record<number, NavigationItem[]>;
}

const initial: GridListPageState = { isGetGridListDataSuccess: false, gridListData: {} };

/** The items behind a tile; the platform's own application keeps them for all others. */
export const getGridListData = defineOperation({
  type: 'GET_GRID_LIST_DATA',
  request: (pageId: number, token: Token) => api.get(path`/api/app/46/navigation/${pageId}`, token),
  pick: (body: { data: { navigation: Paginator<NavigationItem> } }, pageId) => ({
    [pageId]: body.data.navigation.data,
  }),
  newest: pageId => String(pageId),
});

const fields = asyncFields<GridListPageState>();

export const GridListPageReducer = createReducer(initial, {
  ...fields(getGridListData, {
    loading: 'isGetGridListDataSuccess',
    success: (page, { gridListData }) => ({ gridListData: { ...gridListData, ...page } }),
  }),
});
