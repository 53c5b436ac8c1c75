import { api, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import { defineOperation } from '#/core/operation';
import { countedPage } from '#/core/page';
import { path } from '#/core/path';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { NavigationGroup, NavigationGroups, NavigationItem } from '../records';

const { APP_ID, APP_VERSION } = AppConfig;

interface EditHomeScreenState {
  navigationGroup: NavigationGroup[];
  /** The group that is the user's home. */
  currentNavGroup: NavigationGroup | null;
  navigationList: NavigationItem[];
}

const initial: EditHomeScreenState = { navigationGroup: [], currentNavGroup: null, navigationList: [] };

export const getNavigationGroup = defineOperation({
  type: 'GET_NAVIGATION_GROUP',
  request: (token: Token, page: number, search: string) =>
    api.get(path`/api/v2/app/${APP_ID}/navigation/groups`, token, {
      app_version: APP_VERSION,
      page: page > 1 ? page : null,
      search: search || null,
    }),
  pick: ({ data }: { data: NavigationGroups }, _token, page) => ({
    ...countedPage(data.available, page),
    current: data.current ?? null,
  }),
  newest: () => 'list',
  more: (_token, page) => page > 1,
});

/** Makes a group the user's home. */
export const getNavigationFromSelectedGroup = defineOperation({
  type: 'SET_SELECTED_GROUP_NAVIGATION_LIST',
  request: (groupId: number, token: Token) =>
    api.post(path`/api/app/${APP_ID}/navigation/group/${groupId}/set`, token),
  pick: (body: { message: string; data?: object | null }) => body,
  unauthorized: 'refuse',
});

/** All tiles that a user can have, those of the user's own home with their place in it. */
export const getAllNavigationList = defineOperation({
  type: 'GET_ALL_NAVIGATION_LIST',
  request: (token: Token, page: number) => api.get(path`/api/app/${APP_ID}/navigation/list`, token, { page }),
  pick: (body: { data: Paginator<NavigationItem> }, _token, page) => countedPage(body.data, page),
  newest: () => 'list',
  more: (_token, page) => page > 1,
});

/** Saves the tiles of the user's own home in their order. */
export const updateNavigationGroup = defineOperation({
  type: 'UPDATE_NAVIGATION_GROUP',
  request: (body: { navigation: number[] }, token: Token) =>
    api.post(path`/api/app/${APP_ID}/navigation/update`, token, body),
  pick: (body: { message: string; data?: object | null }) => body,
  unauthorized: 'refuse',
});

const fields = asyncFields<EditHomeScreenState>();

export const EditHomeScreenReducer = createReducer(initial, {
  ...fields(getNavigationGroup, {
    rows: 'navigationGroup',
    success: ({ current }) => ({ currentNavGroup: current }),
  }),
  ...fields(getAllNavigationList, { rows: 'navigationList' }),
});
