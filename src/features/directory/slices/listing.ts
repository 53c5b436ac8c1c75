import { createReducer } from '#/core/reducer';

export const ListingReducer = createReducer({}, {});
