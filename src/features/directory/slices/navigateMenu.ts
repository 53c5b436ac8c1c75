import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import type { CategoryNode } from '../records';
import { mainCategories } from './travelMap';

interface NavigateMenuState {
  isGetListingDirectoryLoading: boolean;
  listingDirectoryList: CategoryNode[];
  getListingDirectoryError: string | null;
  isGetEcosystemCategoryLoading: boolean;
  ecosystemCategoryList: CategoryNode[];
  ecosystemCategoryListError: string | null;
}

const initial: NavigateMenuState = {
  isGetListingDirectoryLoading: false,
  listingDirectoryList: [],
  getListingDirectoryError: null,
  isGetEcosystemCategoryLoading: false,
  ecosystemCategoryList: [],
  ecosystemCategoryListError: null,
};

/** The regions. */
export const getListingDirectory = defineOperation({
  ...mainCategories,
  type: 'GET_LISTING_DIRECTORY',
  request: (token: Token) => api.get(path`/api/ecosystem/businesslistings/getall/44`, token),
  unauthorized: 'oops',
});

/** What a region has to offer. */
export const getEcosystemCategory = defineOperation({
  ...mainCategories,
  type: 'GET_ECOSYSTEM_CATEGORY',
  unauthorized: 'oops',
});

const fields = asyncFields<NavigateMenuState>();

export const NavigateMenuReducer = createReducer(initial, {
  ...fields(getListingDirectory, {
    loading: 'isGetListingDirectoryLoading',
    error: 'getListingDirectoryError',
    rows: 'listingDirectoryList',
  }),
  ...fields(getEcosystemCategory, {
    loading: 'isGetEcosystemCategoryLoading',
    error: 'ecosystemCategoryListError',
    rows: 'ecosystemCategoryList',
  }),
});
