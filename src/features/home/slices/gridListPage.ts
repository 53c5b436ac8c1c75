import { defineOperation } from '#/core/data/operation';
import { trackedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Paginator } from '#/core/platform/records';
import type { NavigationItem } from '../records';
import { readTile } from './readTile';

export const setGridListCurrentPage = (page: number) => ({
  type: 'SET_GRID_LIST_CURRENT_PAGE',
  payload: page,
});

/** The items behind a tile. They belong to the platform's own app (46), whichever app is shown. */
export const getGridListData = defineOperation({
  type: 'GET_GRID_LIST_DATA',
  request: (pageId: number, page: number, token: Token) =>
    api.get(path`/api/app/46/navigation/${pageId}`, token, { page: page > 1 ? page : null }),
  pick({ data }: { data: { navigation: Paginator<NavigationItem> } }, pageId, page) {
    const { rows, ...place } = trackedPage(data.navigation, page);
    return { ...place, rows: rows.map(readTile), pageId };
  },
  afterSuccess: ({ nextPageUrl, currentPage }) => [
    { type: 'SET_GRID_LIST_NEXT_PAGE_URL', payload: nextPageUrl },
    setGridListCurrentPage(currentPage),
  ],
  more: (_pageId, page) => page > 1,
});

export const GridListPageReducer = defineSlice({
  /** The items by page id, because one page can open another. */
  gridListData: {} as Record<number, NavigationItem[]>,
  gridListNextPageUrl: null as string | null,
  currentPage: 1,
})
  // `isGetGridListDataSuccess` is true while a page is loading, despite its name.
  .follow(
    getGridListData,
    {
      loading: 'isGetGridListDataSuccess',
      moreLoading: 'isGetMoreGridListDataLoading',
      error: 'gridListDataError',
      moreError: 'getMoreGridListDataError',
    },
    {
      success: ({ pageId, rows }, { gridListData }, isMore) => ({
        gridListData: {
          ...gridListData,
          [pageId]: isMore ? [...(gridListData[pageId] ?? []), ...rows] : rows,
        },
      }),
    },
  )
  .on('SET_GRID_LIST_NEXT_PAGE_URL', gridListNextPageUrl => ({ gridListNextPageUrl }))
  .on('SET_GRID_LIST_CURRENT_PAGE', currentPage => ({ currentPage }));
