import { createReducer } from '#/core/reducer';

export const TravelMapReducer = createReducer({}, {});
