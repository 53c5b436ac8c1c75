import { createReducer } from '#/core/reducer';

export const PaymentSecurityReducer = createReducer({}, {});
