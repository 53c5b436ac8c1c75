import { createReducer } from '#/core/reducer';

export const BrochuresReducer = createReducer({}, {});
