import { createReducer } from '#/core/reducer';

export const ElectricityReducer = createReducer({}, {});
