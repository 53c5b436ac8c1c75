import { createReducer } from '#/core/reducer';

export const SubscriptionsReducer = createReducer({}, {});
