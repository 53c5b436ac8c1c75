import { createReducer } from '#/core/reducer';

export const ScannerReducer = createReducer({}, {});
