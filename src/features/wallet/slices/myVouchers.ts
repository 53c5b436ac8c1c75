import { createReducer } from '#/core/reducer';

export const MyVouchersReducer = createReducer({}, {});
