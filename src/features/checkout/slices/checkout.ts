import { defineOperation, isConfirmed } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { readResult } from '../needsConsent';
import { readPaymentMethods } from '../readPaymentMethods';
import type { PayRequest, PayResult } from '../records';

export const getPaymentMethods = defineOperation({
  type: 'GET_CHECKOUT_PAYMENT_METHODS',
  ...readPaymentMethods,
});

export const addPayment = defineOperation({
  type: 'ADD_PAYMENT',
  request: (token: Token, request: PayRequest) => api.charge(path`/api/wallet/3ds/pay`, token, request),
  accept: isConfirmed,
  pick: readResult<PayResult>,
  // The response may contain a purchased code, also in its message.
  withoutSecrets: ({ success }) => ({ success }),
  // The caller reports failures, because it knows what was being paid and how.
  notice: 'none',
  emptyText: 'There was an error when adding payment',
});

export const CheckoutReducer = defineSlice()
  // The last known methods stay during a reload.
  .follow(getPaymentMethods, {
    loading: 'isGetCheckoutPaymentMethodsLoading',
    error: 'getCheckoutPaymentMethodsError',
    result: 'paymentMethods',
  })
  // `newPayment` changes with every accepted payment, but contains no details.
  .follow(addPayment, {
    loading: 'isAddPaymentLoading',
    error: 'addPaymentError',
    result: 'newPayment',
    startsEmpty: true,
  })
  .on('GET_PAYMENT_CARDS_SUCCESS', paymentMethods => ({ paymentMethods }));
