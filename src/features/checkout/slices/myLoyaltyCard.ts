import { createReducer } from '#/core/reducer';

export const MyLoyaltyCardReducer = createReducer({}, {});
