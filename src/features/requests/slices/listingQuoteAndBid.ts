import { createReducer } from '#/core/reducer';

export const ListingQuoteAndBidReducer = createReducer({}, {});
