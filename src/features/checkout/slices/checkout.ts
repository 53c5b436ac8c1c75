import { api, type Token } from '#/core/api';
import { defineOperation, isConfirmed } from '#/core/operation';
import { path } from '#/core/path';
import { defineSlice } from '#/core/slice';
import { readAnswer } from '../needsConsent';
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
  pick: readAnswer<PayResult>,
  // What was bought may be a code, and the message may spell it out.
  withoutSecrets: ({ success }) => ({ success }),
  // Whoever pays tells it: they know what for, and how.
  notice: 'none',
  emptyText: 'There was an error when adding payment',
});

export const CheckoutReducer = defineSlice()
  // The last ones stay while newer ones are awaited.
  .follow(getPaymentMethods, {
    loading: 'isGetCheckoutPaymentMethodsLoading',
    error: 'getCheckoutPaymentMethodsError',
    result: 'paymentMethods',
  })
  // Changes with every payment that the platform takes, and tells no more about it.
  .follow(addPayment, {
    loading: 'isAddPaymentLoading',
    error: 'addPaymentError',
    result: 'newPayment',
    startsEmpty: true,
  })
  .on('GET_PAYMENT_CARDS_SUCCESS', paymentMethods => ({ paymentMethods }));
