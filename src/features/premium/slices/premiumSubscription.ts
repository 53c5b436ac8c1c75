import { createReducer } from '#/core/reducer';

export const PremiumSubscriptionReducer = createReducer({}, {});
