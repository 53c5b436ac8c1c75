import { createReducer } from '#/core/reducer';

export const VouchersReducer = createReducer({}, {});
