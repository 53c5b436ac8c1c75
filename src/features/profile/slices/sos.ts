import { createReducer } from '#/core/reducer';

export const SosReducer = createReducer({}, {});
