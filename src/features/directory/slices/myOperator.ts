import { createReducer } from '#/core/reducer';

export const MyOperatorReducer = createReducer({}, {});
