import { createReducer } from '#/core/reducer';

export const SelectBusinessesReducer = createReducer({}, {});
