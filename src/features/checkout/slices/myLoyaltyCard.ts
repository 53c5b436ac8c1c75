import { defineOperation } from '#/core/operation';
import { defineSlice } from '#/core/slice';
import { readPaymentMethods } from '../readPaymentMethods';

export const getLoyaltyCards = defineOperation({ type: 'GET_LOYALTY_CARDS', ...readPaymentMethods });

export const MyLoyaltyCardReducer = defineSlice().follow(getLoyaltyCards, {
  loading: 'isGetLoyaltyCardsLoading',
  error: 'getLoyaltyCardsError',
  result: 'loyaltyCardsList',
});
