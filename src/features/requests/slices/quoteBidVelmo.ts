import { createReducer } from '#/core/reducer';

export const QuoteBidVelmoReducer = createReducer({}, {});
