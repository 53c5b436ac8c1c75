import { createReducer } from '#/core/reducer';

export const WalletPageReducer = createReducer({}, {});
