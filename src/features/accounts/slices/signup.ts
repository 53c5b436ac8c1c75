import { createReducer } from '#/core/reducer';

export const SignupReducer = createReducer({}, {});
