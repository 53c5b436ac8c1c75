import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { mainCategories } from './travelMap';

/** The regions. */
export const getListingDirectory = defineOperation({
  ...mainCategories,
  type: 'GET_LISTING_DIRECTORY',
  request: (token: Token) => api.get(path`/api/ecosystem/businesslistings/getall/44`, token),
  unauthorized: 'oops',
});

/** The categories of a region. */
export const getEcosystemCategory = defineOperation({
  ...mainCategories,
  type: 'GET_ECOSYSTEM_CATEGORY',
  unauthorized: 'oops',
});

export const NavigateMenuReducer = defineSlice()
  .follow(getListingDirectory, {
    loading: 'isGetListingDirectoryLoading',
    error: 'getListingDirectoryError',
    rows: 'listingDirectoryList',
  })
  .follow(getEcosystemCategory, {
    loading: 'isGetEcosystemCategoryLoading',
    error: 'ecosystemCategoryListError',
    rows: 'ecosystemCategoryList',
  });
