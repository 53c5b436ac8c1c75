import { api, type Token } from '#/core/api';
import { path } from '#/core/path';
import { listOf, numberOf } from '#/core/read';
import type { SentCard, WalletAccount, WalletPaymentMethods } from './records';
import { receiveCard } from './savedCard';

interface Answer {
  data: { accounts?: WalletAccount[] | null; cards?: SentCard[] | null };
}

/** Accounts that aren't the user's coins may have no other value, and new ones none at all. */
function readAccount(account: WalletAccount): WalletAccount {
  const balance = numberOf(account.balance ?? account.nad_value ?? 0);
  return { ...account, balance, nad_value: numberOf(account.nad_value ?? balance) };
}

/** The request that several slices make, each for itself. */
export const readPaymentMethods = {
  request: (token: Token) => api.get(path`/api/wallet/payment/methods`, token),
  pick: ({ data }: Answer): WalletPaymentMethods => ({
    accounts: listOf(data.accounts).map(readAccount),
    // One that was given up half-way has no identifier: nobody can pay with it.
    cards: listOf(data.cards)
      .filter(({ GlobalIdentifier }) => GlobalIdentifier)
      .map(receiveCard),
  }),
  newest: () => 'methods',
  emptyText: 'There was an error when payment methods',
};
