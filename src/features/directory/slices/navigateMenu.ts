import { createReducer } from '#/core/reducer';

export const NavigateMenuReducer = createReducer({}, {});
