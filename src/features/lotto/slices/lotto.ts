import { createReducer } from '#/core/reducer';

export const LottoReducer = createReducer({}, {});
