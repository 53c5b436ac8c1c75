import { createReducer } from '#/core/reducer';

export const CareviaReducer = createReducer({}, {});
