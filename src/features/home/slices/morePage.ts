import { createReducer } from '#/core/reducer';

export const MoreReducer = createReducer({}, {});
