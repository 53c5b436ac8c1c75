import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { trackedPage } from '#/core/page';
import { path } from '#/core/path';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { NavigationItem } from '../records';
import { readTile } from './readTile';

interface GridListPageState {
  /** True while a page loads, despite its name. */
  isGetGridListDataSuccess: boolean;
  /** The items of each page, by its id: a page may lie below another one. */
  gridListData: Record<number, NavigationItem[]>;
  gridListDataError: string | null;
  gridListNextPageUrl: string | null;
  currentPage: number;
  isGetMoreGridListDataLoading: boolean;
  getMoreGridListDataError: string | null;
}

const initial: GridListPageState = {
  isGetGridListDataSuccess: false,
  gridListData: {},
  gridListDataError: null,
  gridListNextPageUrl: null,
  currentPage: 1,
  isGetMoreGridListDataLoading: false,
  getMoreGridListDataError: null,
};

export const setGridListCurrentPage = (page: number) => ({
  type: 'SET_GRID_LIST_CURRENT_PAGE',
  payload: page,
});

/** The items behind a tile; the platform's own application keeps them for all others. */
export const getGridListData = defineOperation({
  type: 'GET_GRID_LIST_DATA',
  request: (pageId: number, page: number, token: Token) =>
    api.get(path`/api/app/46/navigation/${pageId}`, token, { page: page > 1 ? page : null }),
  pick({ data }: { data: { navigation: Paginator<NavigationItem> } }, pageId, page) {
    const { rows, ...place } = trackedPage(data.navigation, page);
    return { ...place, rows: rows.map(readTile), pageId };
  },
  also: ({ nextPageUrl, currentPage }) => [
    { type: 'SET_GRID_LIST_NEXT_PAGE_URL', payload: nextPageUrl },
    setGridListCurrentPage(currentPage),
  ],
  more: (_pageId, page) => page > 1,
});

const fields = asyncFields<GridListPageState>();

export const GridListPageReducer = createReducer(initial, {
  ...fields(getGridListData, {
    loading: 'isGetGridListDataSuccess',
    error: 'gridListDataError',
    success: ({ pageId, rows }, { gridListData }) => ({ gridListData: { ...gridListData, [pageId]: rows } }),
  }),
  GET_MORE_GRID_LIST_DATA: state => ({
    ...state,
    isGetMoreGridListDataLoading: true,
    getMoreGridListDataError: null,
  }),
  GET_MORE_GRID_LIST_DATA_SUCCESS: (state, { pageId, rows }) => ({
    ...state,
    isGetMoreGridListDataLoading: false,
    gridListData: { ...state.gridListData, [pageId]: [...(state.gridListData[pageId] ?? []), ...rows] },
  }),
  GET_MORE_GRID_LIST_DATA_ERROR: (state, getMoreGridListDataError) => ({
    ...state,
    isGetMoreGridListDataLoading: false,
    getMoreGridListDataError,
  }),
  SET_GRID_LIST_NEXT_PAGE_URL: (state, gridListNextPageUrl) => ({ ...state, gridListNextPageUrl }),
  SET_GRID_LIST_CURRENT_PAGE: (state, currentPage) => ({ ...state, currentPage }),
});
