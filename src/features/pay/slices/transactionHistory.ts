import { createReducer } from '#/core/reducer';

export const TransactionHistoryReducer = createReducer({}, {});
