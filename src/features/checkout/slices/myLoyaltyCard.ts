import { defineOperation } from '#/core/operation';
import { asyncFields, createReducer } from '#/core/reducer';
import { readPaymentMethods } from '../readPaymentMethods';
import type { WalletPaymentMethods } from '../records';

interface MyLoyaltyCardState {
  isGetLoyaltyCardsLoading: boolean;
  loyaltyCardsList: WalletPaymentMethods | null;
  getLoyaltyCardsError: string | null;
}

const initial: MyLoyaltyCardState = {
  isGetLoyaltyCardsLoading: false,
  loyaltyCardsList: null,
  getLoyaltyCardsError: null,
};

export const getLoyaltyCards = defineOperation({ type: 'GET_LOYALTY_CARDS', ...readPaymentMethods });

export const MyLoyaltyCardReducer = createReducer(initial, {
  ...asyncFields<MyLoyaltyCardState>()(getLoyaltyCards, {
    loading: 'isGetLoyaltyCardsLoading',
    error: 'getLoyaltyCardsError',
    result: 'loyaltyCardsList',
  }),
});
