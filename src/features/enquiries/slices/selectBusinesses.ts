import { defineOperation } from '#/core/data/operation';
import { countedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path, withQuery } from '#/core/platform/path';
import { numberOf, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import type { BusinessFilter, PickerBusiness } from '../records';

/** The businesses that a request can be sent to. */
export const getAllBusinesses = defineOperation({
  type: 'GET_BUSINESSES',
  // Only for the first page. Later pages use "GET_MORE_BUSINESSES", which follows from `type`.
  types: {
    start: 'GET_ALL_BUSINESSES',
    success: 'GET_ALL_BUSINESSES_SUCCESS',
    error: 'GET_ALL_BUSINESSES_ERROR',
  },
  request: (filter: BusinessFilter & { search: string }, page: number, token: Token) =>
    api.post(withQuery(path`/api/bidquote/allbusinesses/get`, { page }), token, filter),
  pick(body: { data: Paginator<PickerBusiness> }, _filter, page) {
    const { rows, next } = countedPage(body.data, page);
    return {
      rows: rows.map(business => ({ ...business, id: numberOf(business.id), name: textOf(business.name) })),
      next,
    };
  },
  more: (_filter, page) => page > 1,
  emptyText: 'There was an error when getting businesses',
});

export const SelectBusinessesReducer = defineSlice().follow(getAllBusinesses, {
  loading: 'isGetAllBusinessesLoading',
  moreLoading: 'isGetMoreBusinessesLoading',
  error: 'getAllBusinessesError',
  rows: 'businessList',
});
