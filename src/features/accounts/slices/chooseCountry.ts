import { createReducer } from '#/core/reducer';

export const ChooseCountryReducer = createReducer({}, {});
