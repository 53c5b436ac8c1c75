import { type HeartsBefore, withHearts } from '#/core/data/hearts';
import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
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
