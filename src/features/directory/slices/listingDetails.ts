import { createReducer } from '#/core/reducer';

export const ListingDetailsReducer = createReducer({}, {});
