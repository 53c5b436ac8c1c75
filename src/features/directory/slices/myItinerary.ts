import { api, type Token } from '#/core/api';
import { type HeartsBefore, withHearts } from '#/core/hearts';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { defineSlice } from '#/core/slice';
import type { DirectoryBusiness } from '../records';
import { readBusiness } from './readRecords';

/** The user's favourite businesses. */
export const getItineraryList = defineOperation({
  type: 'FETCH_ITINERARY',
  request: (token: Token) =>
    withHearts('listing', api.get(path`/api/voduzuduziz/business/favorite/list`, token)),
  pick: ({ data, known }: { data: DirectoryBusiness[] } & HeartsBefore) => ({
    ...wholeList(wholeList(data).rows.map(readBusiness)),
    known,
  }),
  unauthorized: 'refuse',
});

export const MyItineraryReducer = defineSlice().follow(getItineraryList, {
  loading: 'isItineraryLoading',
  error: 'itineraryError',
  rows: 'itineraryList',
});
