import { type Hearts, type HeartsBefore, mergeAllHearts, mergeHearts, withHearts } from '#/core/data/hearts';
import { defineOperation, isStatusOk } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { tagLists } from '#/core/data/tagLists';
import { type Position, places, routeOf } from '#/core/formats/places';
import { onlyRefusals } from '#/core/forms/useRemoteToggle';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Town } from '#/core/platform/records';
import type { CategoryNode, DirectoryBusiness } from '../records';
import { businessesBelow } from '../tree';
import { getItineraryList } from './myItinerary';
import { readNode } from './readRecords';

/** Loads a category with everything below it. */
export const getTree = (id: number, token: Token) =>
  api.get(path`/api/ecosystem/businesslistings/subcategoriesandbusinesses/getall/${id}`, token);

export const readNodes = (body: { obj: CategoryNode[] }) => wholeList(wholeList(body.obj).rows.map(readNode));

export const getCategoryListing = defineOperation({
  type: 'FETCH_CATEGORIES',
  request: (id: number, token: Token) => withHearts('listing', getTree(id, token)),
  pick: ({ known, ...body }: Parameters<typeof readNodes>[0] & HeartsBefore) => ({
    ...readNodes(body),
    known,
  }),
  afterSuccess: ({ rows, known }) => [
    ...rows.slice(0, 1).map(({ image_name }) => ({ type: 'FETCH_CATEGORY_IMAGE', payload: image_name })),
    // A separate action, because the shop's categories arrive with the same "FETCH_CATEGORIES_SUCCESS".
    { type: 'HEAR_FAVORITES', payload: { businesses: businessesBelow(rows), known } },
  ],
  notice: 'none',
});

/** The towns of Namibia, whose id is 129. */
export const getLocationTags = defineOperation({
  type: 'FETCH_LOCATION_LIST',
  request: (token: Token) => api.get(path`/api/location/cities/get/by-country/129`, token),
  pick: (body: { obj: Town[] }) => wholeList(body.obj),
  notice: 'none',
});

/** Adds a business to the user's favourites, or removes it. */
export const updateFavorite = defineOperation({
  type: 'UPDATE_FAVORITE',
  request: (businessId: number, _isFavorite: boolean, token: Token) =>
    api.post(path`/api/voduzuduziz/business/favorite/${businessId}/toggle`, token),
  pick: (_body, id, isFavorite) => ({ id, isFavorite: !isFavorite }),
  changes: ['favorites'],
  notice: onlyRefusals(notify.toast),
  unauthorized: 'refuse',
});

/** The driving route; empty if there is none. */
export const getRoute = defineOperation({
  type: 'GET_ROUTE',
  request: (from: Position, to: Position) => places.route(from, to),
  accept: isStatusOk,
  pick: routeOf,
  // `RouteMap` reports failures itself, but only while it is open.
  notice: 'none',
  unauthorized: 'refuse',
});

export const ListingReducer = defineSlice({
  categoryListing: null as CategoryNode[] | null,
  /** The marker picture for all businesses in the tree. */
  categoryImage: null as string | null,
  updateFavouriteSuccess: null as number | null,
  hearts: {} as Hearts,
})
  .follow(
    getCategoryListing,
    { loading: 'isCategoriesLoading', error: 'categoriesError' },
    { success: ({ rows: [top] }) => ({ categoryListing: top?.all_children ?? [] }) },
  )
  .on('HEAR_FAVORITES', (read: HeartsBefore & { businesses: DirectoryBusiness[] }, state) =>
    mergeHearts(
      read.businesses.map(({ id, favorite }) => [id, favorite]),
      read,
      state,
    ),
  )
  .on('FETCH_CATEGORY_IMAGE', categoryImage => ({ categoryImage }))
  .with(tagLists(getLocationTags))
  .follow(
    updateFavorite,
    { loading: 'isUpdateFavouriteLoading', error: 'updateFavouriteError' },
    {
      success: ({ id, isFavorite }, { hearts }) => ({
        updateFavouriteSuccess: id,
        hearts: { ...hearts, [id]: { isOn: isFavorite } },
      }),
    },
  )
  .on(getItineraryList.types.success, (favorites, state) =>
    mergeAllHearts(
      favorites.rows.map(({ id }: DirectoryBusiness) => id),
      favorites,
      state,
    ),
  );
