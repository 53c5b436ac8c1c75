import { createReducer } from '#/core/reducer';

export const LoyaltyReducer = createReducer({}, {});
