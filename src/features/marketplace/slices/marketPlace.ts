import { createReducer } from '#/core/reducer';

export const MarketPlaceReducer = createReducer({}, {});
