import { createReducer } from '#/core/reducer';

export const PaymentMethodsReducer = createReducer({}, {});
