import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf } from '#/core/platform/read';
import type { LoyaltyCard } from '../records';
import { featuredFirst, readLoyaltyCard } from './readRows';

/** The common part of all operations that load stamp cards. */
export const readCards = {
  // If there are no cards, the list may be missing.
  pick: (body: { obj?: LoyaltyCard[] | null }) =>
    wholeList(featuredFirst(listOf(body.obj).map(readLoyaltyCard))),
  emptyText: 'There was an error when getting loyalties',
  unauthorized: 'oops',
} as const;

/** The stamp cards that the user collects stamps on. */
export const getMineLoyalties = defineOperation({
  type: 'GET_MINE_LOYALTIES',
  request: (token: Token) => api.get(path`/api/loyalty/getloyaltylist/peruser`, token),
  ...readCards,
});

export const MineLoyaltyReducer = defineSlice()
  // `mineLoyaltyList` keeps its rows during a reload.
  .follow(getMineLoyalties, {
    loading: 'isGetLoyaltiesLoading',
    error: 'getLoyaltiesError',
    rows: 'mineLoyaltyList',
  });
