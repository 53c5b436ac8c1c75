import { defineOperation, isNotRefused } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { reportFeed } from '#/features/feed/slices/feed';

/** Only checks that a listing exists, so that the code that reads listings needn't load at start-up. */
const findListing = defineOperation({
  type: 'FIND_LISTING',
  request: (id: number, token: Token) => api.get(path`/api/marketplace/listing/${id}`, token),
  accept: isNotRefused,
  pick: () => null,
});

/** The statuses of a refusal that mean "no such listing". With any other, the platform may just be busy. */
const GONE = [200, 404, 410];

export const deleteListing = defineOperation({
  type: 'DELETE_LISTING',
  request: (id: number, token: Token) => api.post(path`/api/marketplace/listing/delete/${id}`, token),
  accept: isNotRefused,
  pick: (_body, id) => id,
  isDone: (id, token) => async () => {
    const found = await findListing.ask(id, token);
    return found.kind === 'refused' && GONE.includes(found.status);
  },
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
