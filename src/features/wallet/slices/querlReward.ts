import { createReducer } from '#/core/reducer';

export const QuerlRewardReducer = createReducer({}, {});
