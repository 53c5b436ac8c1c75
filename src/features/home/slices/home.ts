import { createReducer } from '#/core/reducer';

export const HomeReducer = createReducer({}, {});
