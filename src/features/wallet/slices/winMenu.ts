import { createReducer } from '#/core/reducer';

export const WinMenuReducer = createReducer({}, {});
