import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import { payRequest } from '../payRequest';
import { readPaymentMethods } from '../readPaymentMethods';
import type { PayResult, WalletPaymentMethods } from '../records';
import { LOOK_FIRST } from '../unsettledPayment';

interface CheckoutState {
  isGetCheckoutPaymentMethodsLoading: boolean;
  /** The last ones stay while newer ones are awaited. */
  paymentMethods: WalletPaymentMethods | null;
  /** The answer to the last payment, until the next one begins. */
  newPayment: PayResult | null;
}

const initial: CheckoutState = {
  isGetCheckoutPaymentMethodsLoading: false,
  paymentMethods: null,
  newPayment: null,
};

export const getPaymentMethods = defineOperation({
  type: 'GET_CHECKOUT_PAYMENT_METHODS',
  ...readPaymentMethods,
});

export const addPayment = defineOperation({
  type: 'ADD_PAYMENT',
  request: async (token: Token, ...payment: Parameters<typeof payRequest>) =>
    api.post(path`/api/wallet/3ds/pay`, token, { ...(await payRequest(...payment)) }),
  pick: (body: PayResult) => body,
  notice: ({ kind, message }) => {
    const mayBePaid = `${message}.\nYour payment may have gone through all the same. ${LOOK_FIRST}`;
    notify.alert('Error', kind === 'failed' ? mayBePaid : message);
  },
  emptyText: 'There was an error when adding payment',
});

const fields = asyncFields<CheckoutState>();

export const CheckoutReducer = createReducer(initial, {
  ...fields(getPaymentMethods, {
    loading: 'isGetCheckoutPaymentMethodsLoading',
    result: 'paymentMethods',
  }),
  ...fields(addPayment, { result: 'newPayment', start: { newPayment: null } }),
});
