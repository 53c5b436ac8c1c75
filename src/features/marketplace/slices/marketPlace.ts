import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation, isAnswered } from '#/core/operation';
import { path } from '#/core/path';
import type { ApiResponse } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import { reportFeed } from '#/features/feed/slices/feed';

interface MarketPlaceState {
  isReportFeedLoading: boolean;
  reportFeedSuccess: ApiResponse | null;
  reportFeedError: string | null;
  isDeleteListingLoading: boolean;
  /** The id of the listing that was deleted last. */
  deleteListingSuccess: number | null;
  deleteListingError: string | null;
}

const initial: MarketPlaceState = {
  isReportFeedLoading: false,
  reportFeedSuccess: null,
  reportFeedError: null,
  isDeleteListingLoading: false,
  deleteListingSuccess: null,
  deleteListingError: null,
};

export const deleteListing = defineOperation({
  type: 'DELETE_LISTING',
  request: (id: number, token: Token) => api.post(path`/api/marketplace/listing/delete/${id}`, token),
  accept: isAnswered,
  pick: (_body, id) => id,
  notice: ({ message }) => notify.alert('error', message),
  unauthorized: 'refuse',
});

const fields = asyncFields<MarketPlaceState>();

export const MarketPlaceReducer = createReducer(initial, {
  ...fields(deleteListing, {
    loading: 'isDeleteListingLoading',
    error: 'deleteListingError',
    result: 'deleteListingSuccess',
  }),
  ...fields(reportFeed, {
    loading: 'isReportFeedLoading',
    error: 'reportFeedError',
    result: 'reportFeedSuccess',
  }),
});
