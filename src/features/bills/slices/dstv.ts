import { amountText } from '#/core/formats/money';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf } from '#/core/platform/read';
import type { DstvAccount } from '../records';
import { defineSupplier } from './supplier';

export const {
  getAccount: getDstvAccount,
  getHistory: getDstvHistory,
  getPaymentInfo: getDstvPaymentInfo,
  reducer: DstvReducer,
} = defineSupplier({
  type: 'DSTV',
  account: (token: Token, number: string) => api.get(path`/api/wallet/vas/dstv/${number}`, token),
  readAccount: (account: DstvAccount) => ({ ...account, accounts: listOf(account.accounts) }),
  history: path`/api/wallet/vas/history/dstv`,
  payment: (amount: string, number: string, description: string, token: Token) =>
    api.get(path`/api/wallet/vas/dstv/cart/${amountText(amount)}`, token, { description, number }),
  fields: {
    account: ['isdstvAccountLoading', 'dstvAccountList', 'getDstvAccountError'],
    history: ['isGetDstvHistoryLoading', 'dstvHistory', 'getDstvHistoryError'],
    payment: ['isGetDstvPaymentInfoLoading', 'dstvPaymentInfo', 'dstvPaymentInfoError'],
  },
});
