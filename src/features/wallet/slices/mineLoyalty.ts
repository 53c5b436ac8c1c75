import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { listOf } from '#/core/read';
import { defineSlice } from '#/core/slice';
import type { LoyaltyCard } from '../records';
import { featuredFirst, readLoyaltyCard } from './readRows';

/** How every list of stamp cards is read. */
export const readCards = {
  // Without any card the list may be missing.
  pick: (body: { obj?: LoyaltyCard[] | null }) =>
    wholeList(featuredFirst(listOf(body.obj).map(readLoyaltyCard))),
  emptyText: 'There was an error when getting loyalties',
  unauthorized: 'oops',
} as const;

/** The cards on which the user collects. */
export const getMineLoyalties = defineOperation({
  type: 'GET_MINE_LOYALTIES',
  request: (token: Token) => api.get(path`/api/loyalty/getloyaltylist/peruser`, token),
  ...readCards,
});

export const MineLoyaltyReducer = defineSlice()
  // The last ones stay while newer ones are awaited.
  .follow(getMineLoyalties, {
    loading: 'isGetLoyaltiesLoading',
    error: 'getLoyaltiesError',
    rows: 'mineLoyaltyList',
  });
