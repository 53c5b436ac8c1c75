import { createReducer } from '#/core/reducer';

export const EditProfileReducer = createReducer({}, {});
