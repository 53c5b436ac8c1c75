import { defineOperation } from '#/core/data/operation';
import { linkedPage } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { type Path, path } from '#/core/platform/path';
import { textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import type { CardTransaction } from '../records';

const PAGE_SIZE = 10;

/** The first page. Each response contains the URL of the next one. */
export const firstPage = path`/api/wallet/card/transactionhistory/${PAGE_SIZE}`;

export const getTransactionHistory = defineOperation({
  type: 'GET_TRANSACTION_HISTORY',
  request: (token: Token, url: Path) => api.get(url, token),
  pick({ data }: { data: Paginator<CardTransaction> }, _token, url) {
    const { rows, next } = linkedPage(data);
    return {
      next,
      rows: rows.map(({ description, date, amount }, place) => ({
        id: `${url.text} ${place}`,
        description: textOf(description),
        date: textOf(date),
        amount: textOf(amount),
      })),
      nextPageUrl: data.next_page_url ?? null,
      prevPageUrl: data.prev_page_url ?? null,
    };
  },
  emptyText: 'There was an error when getting transaction history',
});

export const TransactionHistoryReducer = defineSlice({
  nextPageUrl: null as string | null,
  prevPageUrl: null as string | null,
})
  // The store keeps only the page that was loaded last.
  .follow(
    getTransactionHistory,
    {
      loading: 'isGetTransactionHistoryLoading',
      error: 'getTransactionHistoryError',
      rows: 'transactionHistoryList',
    },
    { success: ({ nextPageUrl, prevPageUrl }) => ({ nextPageUrl, prevPageUrl }) },
  );
