import { defineOperation } from '#/core/data/operation';
import { trackedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import type { Paginator } from '#/core/platform/records';
import type { NavigationGroup, NavigationGroups, NavigationItem } from '../records';

const { APP_ID, APP_VERSION } = AppConfig;

export const setNavGroupCurrentPage = (page: number) => ({
  type: 'SET_NAV_GROUP_CURRENT_PAGE',
  payload: page,
});

/** Loads the groups of tiles that can be the home screen, and which one it is now. */
export const getNavigationGroup = defineOperation({
  type: 'GET_NAVIGATION_GROUP',
  request: (search: string, page: number, token: Token) =>
    api.get(path`/api/v2/app/${APP_ID}/navigation/groups`, token, {
      app_version: APP_VERSION,
      page: page > 1 ? page : null,
      search: search || null,
    }),
  pick: ({ data: { available, current } }: { data: NavigationGroups }, _search, page) => ({
    ...trackedPage(available, page),
    current: current ?? null,
  }),
  afterSuccess: ({ current, nextPageUrl, currentPage }) => [
    { type: 'GET_NAVIGATION_CURRENT_GROUP', payload: current },
    { type: 'SET_NAV_GROUP_NEXT_PAGE_URL', payload: nextPageUrl },
    setNavGroupCurrentPage(currentPage),
  ],
  more: (_search, page) => page > 1,
});

/** Makes a group of tiles the user's home screen. In spite of its name, this loads nothing. */
export const getNavigationFromSelectedGroup = defineOperation({
  type: 'SET_SELECTED_GROUP_NAVIGATION_LIST',
  request: (groupId: number, token: Token) =>
    api.post(path`/api/app/${APP_ID}/navigation/group/${groupId}/set`, token),
  pick: (body: { message: string; data?: object | null }) => body,
  notice: 'reason',
  changes: ['home'],
  unauthorized: 'refuse',
});

export const setCurrentPage = (page: number) => ({ type: 'SET_NAVIGATION_LIST_CURRENT_PAGE', payload: page });

/** All tiles that the user can choose. Those that are already chosen have a `selected_order`. */
export const getAllNavigationList = defineOperation({
  type: 'GET_ALL_NAVIGATION_LIST',
  request: (page: number, token: Token) => api.get(path`/api/app/${APP_ID}/navigation/list`, token, { page }),
  pick: ({ data }: { data: Paginator<NavigationItem> }, page) => trackedPage(data, page),
  afterSuccess: ({ nextPageUrl, currentPage }) => [
    { type: 'SET_NAVIGATION_LIST_NEXT_PAGE_URL', payload: nextPageUrl },
    setCurrentPage(currentPage),
  ],
  more: page => page > 1,
});

/** Saves the tiles of the user's own home screen, in their order. */
export const updateNavigationGroup = defineOperation({
  type: 'UPDATE_NAVIGATION_GROUP',
  request: (body: { navigation: number[] }, token: Token) =>
    api.post(path`/api/app/${APP_ID}/navigation/update`, token, body),
  pick: (body: { message: string; data?: object | null }) => body,
  notice: 'reason',
  changes: ['home'],
  unauthorized: 'refuse',
});

export const EditHomeScreenReducer = defineSlice({
  /** The group that is set as the home screen. */
  currentNavGroup: null as NavigationGroup | null,
  /** The number and the address of the next page of groups. */
  navGroupCurrentPage: 1,
  navGroupNextPageUrl: null as string | null,
  /** The same for `navigationList`, the list of all tiles. */
  currentPage: 1,
  nextPageUrl: null as string | null,
  /** The response after the home screen was set. */
  selectedGroupNavigationList: null as object | null,
  updateNavigationGroupSuccess: null as object | null,
})
  .follow(getNavigationGroup, {
    loading: 'isGetNavigationGroupLoading',
    moreLoading: 'isGetMoreNavigationGroupLoading',
    error: 'navigationGroupError',
    moreError: 'moreNavigationGroupError',
    rows: 'navigationGroup',
  })
  .on('GET_NAVIGATION_CURRENT_GROUP', currentNavGroup => ({ currentNavGroup }))
  .on('SET_NAV_GROUP_NEXT_PAGE_URL', navGroupNextPageUrl => ({ navGroupNextPageUrl }))
  .on('SET_NAV_GROUP_CURRENT_PAGE', navGroupCurrentPage => ({ navGroupCurrentPage }))
  .follow(
    getNavigationFromSelectedGroup,
    { loading: 'isGetSelectedGroupNavigationListLoading', error: 'selectedGroupNavigationListError' },
    {
      start: { selectedGroupNavigationList: null },
      success: ({ data = null }) => ({ selectedGroupNavigationList: data }),
    },
  )
  .follow(getAllNavigationList, {
    loading: 'isGetNavigationListLoading',
    moreLoading: 'isGetMoreNavigationListLoading',
    error: 'navigationListError',
    moreError: 'moreNavigationListError',
    rows: 'navigationList',
  })
  .on('SET_NAVIGATION_LIST_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .on('SET_NAVIGATION_LIST_CURRENT_PAGE', currentPage => ({ currentPage }))
  .follow(
    updateNavigationGroup,
    { loading: 'isGetUpdateNavigationGroupLoading', error: 'updateNavigationGroupError' },
    {
      start: { updateNavigationGroupSuccess: null },
      success: ({ data = null }) => ({ updateNavigationGroupSuccess: data }),
    },
  );
