import { createReducer } from '#/core/reducer';

export const MyItineraryReducer = createReducer({}, {});
