import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation, isAnswered } from '#/core/operation';
import { path } from '#/core/path';
import { defineSlice } from '#/core/slice';
import { reportFeed } from '#/features/feed/slices/feed';

export const deleteListing = defineOperation({
  type: 'DELETE_LISTING',
  request: (id: number, token: Token) => api.post(path`/api/marketplace/listing/delete/${id}`, token),
  accept: isAnswered,
  pick: (_body, id) => id,
  changes: ['feed'],
  notice: ({ message }) => notify.alert('error', message),
  unauthorized: 'refuse',
});

export const MarketPlaceReducer = defineSlice()
  // The id of the listing that was deleted last.
  .follow(deleteListing, {
    loading: 'isDeleteListingLoading',
    error: 'deleteListingError',
    result: 'deleteListingSuccess',
  })
  .follow(reportFeed, {
    loading: 'isReportFeedLoading',
    error: 'reportFeedError',
    result: 'reportFeedSuccess',
  });
