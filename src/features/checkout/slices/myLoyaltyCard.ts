import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { readPaymentMethods } from '../readPaymentMethods';

export const getLoyaltyCards = defineOperation({ type: 'GET_LOYALTY_CARDS', ...readPaymentMethods });

export const MyLoyaltyCardReducer = defineSlice().follow(getLoyaltyCards, {
  loading: 'isGetLoyaltyCardsLoading',
  error: 'getLoyaltyCardsError',
  result: 'loyaltyCardsList',
});
