import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { type Page, wholeList } from '#/core/page';
import { path } from '#/core/path';
import { type Position, places, routeOf } from '#/core/places';
import type { Town } from '#/core/records';
import { defineSlice } from '#/core/slice';
import { tagLists } from '#/core/tagLists';
import type { CategoryNode, DirectoryBusiness } from '../records';
import { getItineraryList } from './myItinerary';
import { readNode } from './readRecords';

/** A category with all that is below it. */
export const getTree = (id: number, token: Token) =>
  api.get(path`/api/ecosystem/businesslistings/subcategoriesandbusinesses/getall/${id}`, token);

export const readNodes = (body: { obj: CategoryNode[] }) => wholeList(wholeList(body.obj).rows.map(readNode));

export const getCategoryListing = defineOperation({
  type: 'FETCH_CATEGORIES',
  request: getTree,
  pick: readNodes,
  also: ({ rows: [top] }) => (top ? [{ type: 'FETCH_CATEGORY_IMAGE', payload: top.image_name }] : []),
  notice: 'none',
});

export const getLocationTags = defineOperation({
  type: 'FETCH_LOCATION_LIST',
  request: (token: Token) => api.get(path`/api/location/cities/get/by-country/129`, token),
  pick: (body: { obj: Town[] }) => wholeList(body.obj),
  notice: 'none',
});

/** Gives a business its heart, or takes it away. */
export const updateFavorite = defineOperation({
  type: 'UPDATE_FAVORITE',
  request: (businessId: number, _isFavorite: boolean, token: Token) =>
    api.post(path`/api/voduzuduziz/business/favorite/${businessId}/toggle`, token),
  pick: (_body, id, isFavorite) => ({ id, isFavorite: !isFavorite }),
  changes: ['favorites'],
  notice: ({ message }) => notify.toast(message),
  unauthorized: 'refuse',
});

/** The way to drive; no points where there is none. */
export const getRoute = defineOperation({
  type: 'GET_ROUTE',
  request: (from: Position, to: Position) => places.route(from, to),
  accept: ({ status }) => status === 200,
  pick: routeOf,
  // The map says what has become of the way, as long as it is looked at.
  notice: 'none',
  unauthorized: 'refuse',
});

export const ListingReducer = defineSlice({
  categoryListing: null as CategoryNode[] | null,
  /** The marker of all businesses in the tree. */
  categoryImage: null as string | null,
  updateFavouriteSuccess: null as number | null,
  /** Whether a business has the user's heart, by its id: lists that were read before may not know it yet. */
  hearts: {} as Record<number, boolean>,
})
  .follow(
    getCategoryListing,
    { loading: 'isCategoriesLoading', error: 'categoriesError' },
    { success: ({ rows: [top] }) => ({ categoryListing: top?.all_children ?? [] }) },
  )
  .on('FETCH_CATEGORY_IMAGE', categoryImage => ({ categoryImage }))
  .with(tagLists(getLocationTags))
  .follow(
    updateFavorite,
    { loading: 'isUpdateFavouriteLoading', error: 'updateFavouriteError' },
    {
      success: ({ id, isFavorite }, { hearts }) => ({
        updateFavouriteSuccess: id,
        hearts: { ...hearts, [id]: isFavorite },
      }),
    },
  )
  // Whatever isn't among the favourites any more has lost its heart.
  .on(getItineraryList.types.success, ({ rows }: Page<DirectoryBusiness>, state) => ({
    hearts: Object.fromEntries([
      ...Object.keys(state.hearts).map(id => [id, false]),
      ...rows.map(({ id }) => [id, true]),
    ]),
  }));
