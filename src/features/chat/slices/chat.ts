import { createReducer } from '#/core/reducer';

export const ChatReducer = createReducer({}, {});
