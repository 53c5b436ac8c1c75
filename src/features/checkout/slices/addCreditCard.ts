import { createReducer } from '#/core/reducer';

export const AddCreditCardReducer = createReducer({}, {});
