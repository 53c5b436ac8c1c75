import { createReducer } from '#/core/reducer';

export const CabVelmoReducer = createReducer({}, {});
