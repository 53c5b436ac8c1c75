import { createReducer } from '#/core/reducer';

export const CheckoutReducer = createReducer({}, {});
