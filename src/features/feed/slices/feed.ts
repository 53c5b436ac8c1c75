import { createReducer } from '#/core/reducer';

export const FeedReducer = createReducer({}, {});
