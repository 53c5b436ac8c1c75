import { createReducer } from '#/core/reducer';

export const ContactsReducer = createReducer({}, {});
