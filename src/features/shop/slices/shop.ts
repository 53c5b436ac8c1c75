import { createReducer } from '#/core/reducer';

export const ShopReducer = createReducer({}, {});
