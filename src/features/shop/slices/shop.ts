import {
  type HeartEntry,
  type Hearts,
  type HeartsBefore,
  mergeAllHearts,
  mergeHearts,
  withHearts,
} from '#/core/data/hearts';
import { defineOperation } from '#/core/data/operation';
import { trackedPage, wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { tagLists } from '#/core/data/tagLists';
import { onlyRefusals } from '#/core/forms/useRemoteToggle';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path, withQuery } from '#/core/platform/path';
import { isOff, isOn } from '#/core/platform/read';
import type { Paginator, Town } from '#/core/platform/records';
import { businessIdOf } from '../business';
import type { ShopBusiness, ShopBusinessFilter, ShopCategory } from '../records';
import { readBusiness, shownOnes } from './readRecords';
import { getSingleShop } from './shopProduct';

type AppId = number | string | null | undefined;
interface BusinessPage extends HeartsBefore {
  data: Paginator<ShopBusiness>;
}

const businesses = path`/api/ecommerce/v2/businesses`;

const readPage = (page: number, { data, known }: BusinessPage) => {
  const { rows, ...place } = trackedPage(data, page);
  return { ...place, rows: rows.map(readBusiness), known };
};

export const getCategories = defineOperation({
  type: 'FETCH_CATEGORIES',
  request: (shopType: string, appId: AppId, token: Token) =>
    api.get(path`/api/ecommerce/business/categories/${shopType}`, token, {
      app_id: appId || AppConfig.APP_ID,
    }),
  pick: (body: { data: ShopCategory[] }) => wholeList(shownOnes(wholeList(body.data).rows)),
});

export const getBusinesses = defineOperation({
  type: 'FETCH_BUSINESSES',
  request: (filter: ShopBusinessFilter, appId: AppId, page: number, token: Token) =>
    withHearts(
      'shop',
      api.post(withQuery(businesses, { app_id: appId || AppConfig.APP_ID, page }), token, filter),
    ),
  pick: (body: BusinessPage, _filter, _appId, page) => readPage(page, body),
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_NEXT_PAGE_URL', payload: nextPageUrl },
    { type: 'SET_BUSINESSES_CURRENT_PAGE', payload: currentPage },
  ],
  more: (_filter, _appId, page) => page > 1,
});

/** Searches the businesses of all apps. */
export const searchBusinesses = defineOperation({
  type: 'SEARCH_BUSINESSES_RESULT',
  request: (filter: ShopBusinessFilter, page: number, token: Token) =>
    withHearts('shop', api.post(withQuery(businesses, { page }), token, filter)),
  pick: (body: BusinessPage, _filter, page) => readPage(page, body),
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_SEARCH_BUSINESSES_NEXT_PAGE_URL', payload: nextPageUrl },
    { type: 'SET_SEARCH_BUSINESSES_CURRENT_PAGE', payload: currentPage },
  ],
  more: (_filter, page) => page > 1,
});

export const getFavoriteBusinesses = defineOperation({
  type: 'GET_FAVORITE_BUSINESS_LIST',
  request: (token: Token) => withHearts('shop', api.get(path`/api/ecommerce/businesses/favourited`, token)),
  pick: ({ data, known }: { data: ShopBusiness[] } & HeartsBefore) => ({
    ...wholeList(wholeList(data).rows.map(readBusiness)),
    known,
  }),
});

/** The towns with shops in Namibia, whose id is 129. */
export const getLocationTags = defineOperation({
  type: 'FETCH_LOCATION_LIST',
  request: (token: Token) => api.get(path`/api/ecommerce/business/cities/129`, token),
  pick: (body: { obj: Town[] }) => wholeList(body.obj),
});

/** Adds a business to the favourites, or removes it. */
export const fetchFavourite = defineOperation({
  type: 'FETCH_SHOP_FAVOURITE',
  request: (business_id: number | string, _isFavourite: boolean, token: Token) =>
    api.post(path`/api/ecommerce/business/favourite`, token, { business_id }),
  pick: ({ data }: { data?: unknown }, id, isFavourite) => ({
    id,
    response: data,
    // If the response doesn't contain the new state, it is the opposite of the old one.
    isFavourite: isOn(data) || (!isOff(data) && !isFavourite),
  }),
  afterSuccess: ({ response }) => [{ type: 'FETCH_FAVORITE_RESPONSE_SUCCESS', payload: response }],
  notice: onlyRefusals(notify.toast),
  unauthorized: 'refuse',
});

const heartOf = (business: ShopBusiness): HeartEntry => [businessIdOf(business), business.favourited];

export const ShopReducer = defineSlice({
  /** The next page, or the last one if `nextPageUrl` is null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
  searchCurrentPage: 1,
  searchNextPageUrl: null as string | null,
  /** The platform's last response to a changed heart. */
  favoriteResponse: null as unknown,
  hearts: {} as Hearts,
})
  .follow(getCategories, {
    loading: 'isCategoryListLoading',
    error: 'categoryListError',
    rows: 'categoryList',
  })
  .follow(
    getBusinesses,
    {
      loading: 'isBusinessListLoading',
      moreLoading: 'isFetchMoreBusinessesLoading',
      error: 'businessListError',
      rows: 'businessList',
    },
    { success: (page, state) => mergeHearts(page.rows.map(heartOf), page, state) },
  )
  .on('SET_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .on('SET_BUSINESSES_CURRENT_PAGE', currentPage => ({ currentPage }))
  .follow(
    searchBusinesses,
    {
      loading: 'isSearchBusinessLoading',
      moreLoading: 'isSearchMoreBusinessLoading',
      error: 'searchResultError',
      rows: 'searchResult',
    },
    { success: (page, state) => mergeHearts(page.rows.map(heartOf), page, state) },
  )
  .on('SET_SEARCH_BUSINESSES_NEXT_PAGE_URL', searchNextPageUrl => ({ searchNextPageUrl }))
  .on('SET_SEARCH_BUSINESSES_CURRENT_PAGE', searchCurrentPage => ({ searchCurrentPage }))
  .follow(
    getFavoriteBusinesses,
    {
      loading: 'isFavoriteBusinessListLoading',
      error: 'favoriteBusinessListError',
      rows: 'favoriteBusinessList',
    },
    { success: (page, state) => mergeAllHearts(page.rows.map(businessIdOf), page, state) },
  )
  .on(getSingleShop.types.success, (shop, state) => mergeHearts([heartOf(shop)], shop, state))
  .with(tagLists(getLocationTags))
  .follow(
    fetchFavourite,
    { loading: 'isFetchFavouriteLoading', error: 'fetchFavouriteError' },
    {
      start: { favoriteResponse: null },
      success: ({ id, isFavourite }, { hearts }) => ({ hearts: { ...hearts, [id]: { isOn: isFavourite } } }),
    },
  )
  .on('FETCH_FAVORITE_RESPONSE_SUCCESS', favoriteResponse => ({ favoriteResponse }));
