import { createReducer } from '#/core/reducer';

export const CreateChatReducer = createReducer({}, {});
