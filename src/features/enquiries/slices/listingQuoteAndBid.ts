import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { posted, toOneBusiness } from './quoteBidVelmo';

export const postQuoteBid = defineOperation({
  ...posted,
  type: 'POST_LISTING_QUOTE_BID',
  request: toOneBusiness,
});

export const ListingQuoteAndBidReducer = defineSlice().follow(postQuoteBid, {
  loading: 'isPostQuoteBidLoading',
  error: 'postQuoteBidError',
  result: 'postQuoteBidSuccess',
  startsEmpty: true,
});
