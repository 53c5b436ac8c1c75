import { defineOperation } from '#/core/data/operation';
import { openEndedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { priceOf, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import { getQuerlsBalance } from '#/features/accounts/requests/balance';
import type { QuerlTransaction } from '../records';

/** The transactions of the user's coins, newest first. Only an empty page ends the list. */
export const getQuerlsTransactionHistory = defineOperation({
  type: 'GET_QUERLS_TRANSACTION_HISTORY',
  request: (token: Token, limit: number, page: number) =>
    api.get(path`/api/wallet/querls/transactionhistory/${limit}`, token, { page: page > 1 ? page : null }),
  pick({ data }: { data: Paginator<QuerlTransaction> }, _token, _limit, page) {
    const { rows, next } = openEndedPage(data.data, page);
    return {
      next,
      rows: rows.map(({ type, description, created_at, amount }, place) => ({
        id: `${page} ${place}`,
        type: textOf(type),
        description: textOf(description),
        created_at: textOf(created_at),
        amount: priceOf(amount),
      })),
    };
  },
  more: (_token, _limit, page) => page > 1,
  emptyText: 'There was an error when getting transaction history',
});

export const QuerlRewardReducer = defineSlice({
  /** True once an empty page has arrived, so there are no more transactions. */
  isGetMoreQuerlTransactionHistoryDone: false,
})
  .follow(getQuerlsBalance, {
    loading: 'isGetQuerlsBalanceLoading',
    error: 'getQuerlsBalanceError',
    result: 'querlsBalance',
    empty: 0,
  })
  .follow(
    getQuerlsTransactionHistory,
    {
      loading: 'isGetQuerlsTransactionHistoryLoading',
      moreLoading: 'isGetMoreQuerlsTransactionHistory',
      error: 'getQuerlsTransactionHistoryError',
      moreError: 'getMoreQuerlsTransactionHistoryError',
      rows: 'querlsTransactionHistory',
    },
    {
      start: { isGetMoreQuerlTransactionHistoryDone: false },
      success: ({ next }) => ({ isGetMoreQuerlTransactionHistoryDone: next === null }),
    },
  );
