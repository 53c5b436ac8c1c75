import { createReducer } from '#/core/reducer';

export const FooterMenuReducer = createReducer({}, {});
