import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { isOn } from '#/core/read';
import { asyncFields, createReducer } from '#/core/reducer';
import { readAnswer } from '../needsConsent';
import { readPaymentMethods } from '../readPaymentMethods';
import type { PayRequest, PayResult, WalletPaymentMethods } from '../records';
import { LOOK_FIRST } from '../unsettledPayment';

interface CheckoutState {
  isGetCheckoutPaymentMethodsLoading: boolean;
  /** The last ones stay while newer ones are awaited. */
  paymentMethods: WalletPaymentMethods | null;
  getCheckoutPaymentMethodsError: string | null;
  isAddPaymentLoading: boolean;
  /** Changes with every payment that the platform takes, and tells no more about it. */
  newPayment: PayResult | null;
  addPaymentError: string | null;
}

const initial: CheckoutState = {
  isGetCheckoutPaymentMethodsLoading: false,
  paymentMethods: null,
  getCheckoutPaymentMethodsError: null,
  isAddPaymentLoading: false,
  newPayment: null,
  addPaymentError: null,
};

export const getPaymentMethods = defineOperation({
  type: 'GET_CHECKOUT_PAYMENT_METHODS',
  ...readPaymentMethods,
});

export const addPayment = defineOperation({
  type: 'ADD_PAYMENT',
  request: (token: Token, request: PayRequest) =>
    api.postOnce(path`/api/wallet/3ds/pay`, token, { ...request }),
  // "Accepted" isn't paid yet.
  accept: ({ status, body }) => status === 200 && isOn(body?.success),
  pick: readAnswer<PayResult>,
  // What was bought may be a code, and the message may spell it out.
  withoutSecrets: ({ success }) => ({ success }),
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
    error: 'getCheckoutPaymentMethodsError',
    result: 'paymentMethods',
  }),
  ...fields(addPayment, {
    loading: 'isAddPaymentLoading',
    error: 'addPaymentError',
    result: 'newPayment',
    start: { newPayment: null },
  }),
  GET_PAYMENT_CARDS_SUCCESS: (state, paymentMethods) => ({ ...state, paymentMethods }),
});
