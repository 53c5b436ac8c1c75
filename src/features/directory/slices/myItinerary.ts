import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import type { DirectoryBusiness } from '../records';
import { readBusiness } from './readRecords';

interface MyItineraryState {
  isItineraryLoading: boolean;
  itineraryList: DirectoryBusiness[];
  itineraryError: string | null;
}

const initial: MyItineraryState = {
  isItineraryLoading: false,
  itineraryList: [],
  itineraryError: null,
};

/** The user's favourite businesses. */
export const getItineraryList = defineOperation({
  type: 'FETCH_ITINERARY',
  request: (token: Token) => api.get(path`/api/voduzuduziz/business/favorite/list`, token),
  pick: (body: { data: DirectoryBusiness[] }) => wholeList(wholeList(body.data).rows.map(readBusiness)),
  unauthorized: 'refuse',
});

const fields = asyncFields<MyItineraryState>();

export const MyItineraryReducer = createReducer(
  initial,
  fields(getItineraryList, {
    loading: 'isItineraryLoading',
    error: 'itineraryError',
    rows: 'itineraryList',
  }),
);
