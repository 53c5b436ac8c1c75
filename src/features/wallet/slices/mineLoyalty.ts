import { createReducer } from '#/core/reducer';

export const MineLoyaltyReducer = createReducer({}, {});
