import { defineOperation } from '#/core/operation';
import { asyncFields, createReducer } from '#/core/reducer';
import { posted, toOneBusiness } from './quoteBidVelmo';

interface ListingQuoteAndBidState {
  isPostQuoteBidLoading: boolean;
  postQuoteBidSuccess: unknown;
  postQuoteBidError: string | null;
}

const initial: ListingQuoteAndBidState = {
  isPostQuoteBidLoading: false,
  postQuoteBidSuccess: null,
  postQuoteBidError: null,
};

export const postQuoteBid = defineOperation({
  ...posted,
  type: 'POST_LISTING_QUOTE_BID',
  request: toOneBusiness,
});

const fields = asyncFields<ListingQuoteAndBidState>();

export const ListingQuoteAndBidReducer = createReducer(
  initial,
  fields(postQuoteBid, {
    loading: 'isPostQuoteBidLoading',
    error: 'postQuoteBidError',
    result: 'postQuoteBidSuccess',
    start: { postQuoteBidSuccess: null },
  }),
);
