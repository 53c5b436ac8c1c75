import { createReducer } from '#/core/reducer';

export const EditHomeScreenReducer = createReducer({}, {});
