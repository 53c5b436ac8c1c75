import { createReducer } from '#/core/reducer';

export const GridListPageReducer = createReducer({}, {});
