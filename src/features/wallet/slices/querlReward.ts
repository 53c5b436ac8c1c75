import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { openPage } from '#/core/page';
import { path } from '#/core/path';
import { numberOf, textOf } from '#/core/read';
import type { Paginator } from '#/core/records';
import { asyncFields, createReducer } from '#/core/reducer';
import { getQuerlsBalance } from '#/features/home/slices/home';
import type { QuerlTransaction } from '../records';

interface QuerlRewardState {
  isGetQuerlsBalanceLoading: boolean;
  querlsBalance: number;
  getQuerlsBalanceError: string | null;
  isGetQuerlsTransactionHistoryLoading: boolean;
  querlsTransactionHistory: QuerlTransaction[];
  getQuerlsTransactionHistoryError: string | null;
  isGetMoreQuerlsTransactionHistory: boolean;
  getMoreQuerlsTransactionHistoryError: string | null;
  /** An empty page has come: there are no more. */
  isGetMoreQuerlTransactionHistoryDone: boolean;
}

const initial: QuerlRewardState = {
  isGetQuerlsBalanceLoading: false,
  querlsBalance: 0,
  getQuerlsBalanceError: null,
  isGetQuerlsTransactionHistoryLoading: false,
  querlsTransactionHistory: [],
  getQuerlsTransactionHistoryError: null,
  isGetMoreQuerlsTransactionHistory: false,
  getMoreQuerlsTransactionHistoryError: null,
  isGetMoreQuerlTransactionHistoryDone: false,
};

/** Every movement of the user's coins, the newest first. Only an empty page is the last one. */
export const getQuerlsTransactionHistory = defineOperation({
  type: 'GET_QUERLS_TRANSACTION_HISTORY',
  request: (token: Token, limit: number, page: number) =>
    api.get(path`/api/wallet/querls/transactionhistory/${limit}`, token, { page: page > 1 ? page : null }),
  pick({ data }: { data: Paginator<QuerlTransaction> }, _token, _limit, page) {
    const { rows, next } = openPage(data.data, page);
    return {
      next,
      rows: rows.map(({ type, description, created_at, amount }, place) => ({
        id: `${page} ${place}`,
        type: textOf(type),
        description: textOf(description),
        created_at: textOf(created_at),
        amount: numberOf(amount || 0),
      })),
    };
  },
  more: (_token, _limit, page) => page > 1,
  emptyText: 'There was an error when getting transaction history',
});

const { moreTypes } = getQuerlsTransactionHistory;
const fields = asyncFields<QuerlRewardState>();

export const QuerlRewardReducer = createReducer(initial, {
  ...fields(getQuerlsBalance, {
    loading: 'isGetQuerlsBalanceLoading',
    error: 'getQuerlsBalanceError',
    result: 'querlsBalance',
  }),
  ...fields(getQuerlsTransactionHistory, {
    loading: 'isGetQuerlsTransactionHistoryLoading',
    moreLoading: 'isGetMoreQuerlsTransactionHistory',
    error: 'getQuerlsTransactionHistoryError',
    rows: 'querlsTransactionHistory',
    start: { isGetMoreQuerlTransactionHistoryDone: false },
    success: ({ next }) => ({ isGetMoreQuerlTransactionHistoryDone: next === null }),
  }),
  // Later pages fail apart from the first one.
  [moreTypes.start]: state => ({
    ...state,
    isGetMoreQuerlsTransactionHistory: true,
    getMoreQuerlsTransactionHistoryError: null,
  }),
  [moreTypes.error]: (state, getMoreQuerlsTransactionHistoryError) => ({
    ...state,
    isGetMoreQuerlsTransactionHistory: false,
    getMoreQuerlsTransactionHistoryError,
  }),
});
