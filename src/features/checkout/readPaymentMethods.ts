import { api, type Token } from '#/core/api';
import { path } from '#/core/path';
import type { SentCard, WalletAccount, WalletPaymentMethods } from './records';
import { receiveCard } from './savedCard';

interface Answer {
  data: { accounts?: WalletAccount[]; cards?: SentCard[] };
}

/** The request that several slices make, each for itself. */
export const readPaymentMethods = {
  request: (token: Token) => api.get(path`/api/wallet/payment/methods`, token),
  pick: ({ data }: Answer): WalletPaymentMethods => ({
    accounts: data.accounts ?? [],
    // One that was given up half-way has no identifier: nobody can pay with it.
    cards: (data.cards ?? []).filter(({ GlobalIdentifier }) => GlobalIdentifier).map(receiveCard),
  }),
  newest: () => 'methods',
  emptyText: 'There was an error when payment methods',
};
