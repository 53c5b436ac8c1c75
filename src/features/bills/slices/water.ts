import { createReducer } from '#/core/reducer';

export const WaterReducer = createReducer({}, {});
