import { createReducer } from '#/core/reducer';

export const MenuReducer = createReducer({}, {});
