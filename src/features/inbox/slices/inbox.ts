import { createReducer } from '#/core/reducer';

export const InboxReducer = createReducer({}, {});
