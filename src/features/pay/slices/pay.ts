import { createReducer } from '#/core/reducer';

export const PayReducer = createReducer({}, {});
