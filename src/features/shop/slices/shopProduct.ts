import { createReducer } from '#/core/reducer';

export const ShopProductReducer = createReducer({}, {});
