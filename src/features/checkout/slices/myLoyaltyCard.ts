import { defineOperation } from '#/core/operation';
import { asyncFields, createReducer } from '#/core/reducer';
import { readPaymentMethods } from '../readPaymentMethods';
import type { WalletPaymentMethods } from '../records';

interface MyLoyaltyCardState {
  loyaltyCardsList: WalletPaymentMethods | null;
}

const initial: MyLoyaltyCardState = { loyaltyCardsList: null };

export const getLoyaltyCards = defineOperation({ type: 'GET_LOYALTY_CARDS', ...readPaymentMethods });

const fields = asyncFields<MyLoyaltyCardState>();

export const MyLoyaltyCardReducer = createReducer(initial, {
  ...fields(getLoyaltyCards, { result: 'loyaltyCardsList' }),
});
