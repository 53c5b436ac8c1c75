import { createReducer } from '#/core/reducer';

export const DstvReducer = createReducer({}, {});
