import { createReducer } from '#/core/reducer';

export const AirtimeAndDataReducer = createReducer({}, {});
