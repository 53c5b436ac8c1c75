import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { countedPage } from '#/core/page';
import { path, withQuery } from '#/core/path';
import { numberOf, textOf } from '#/core/read';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import type { BusinessFilter, PickerBusiness } from '../records';

interface SelectBusinessesState {
  isGetAllBusinessesLoading: boolean;
  businessList: PickerBusiness[];
  getAllBusinessesError: string | null;
  isGetMoreBusinessesLoading: boolean;
}

const initial: SelectBusinessesState = {
  isGetAllBusinessesLoading: false,
  businessList: [],
  getAllBusinessesError: null,
  isGetMoreBusinessesLoading: false,
};

/** Those that a request could go to. */
export const getAllBusinesses = defineOperation({
  type: 'GET_BUSINESSES',
  types: {
    start: 'GET_ALL_BUSINESSES',
    success: 'GET_ALL_BUSINESSES_SUCCESS',
    error: 'GET_ALL_BUSINESSES_ERROR',
  },
  request: (filter: BusinessFilter & { search: string }, page: number, token: Token) =>
    api.post(withQuery(path`/api/bidquote/allbusinesses/get`, { page }), token, { ...filter }),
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

const fields = asyncFields<SelectBusinessesState>();

export const SelectBusinessesReducer = createReducer(
  initial,
  fields(getAllBusinesses, {
    loading: 'isGetAllBusinessesLoading',
    moreLoading: 'isGetMoreBusinessesLoading',
    error: 'getAllBusinessesError',
    rows: 'businessList',
  }),
);
