import { api, type Token } from '#/core/api';
import { path } from '#/core/path';
import type { WalletPaymentMethods } from './records';

/** The request that several slices make, each for itself. */
export const readPaymentMethods = {
  request: (token: Token) => api.get(path`/api/wallet/payment/methods`, token),
  pick: ({ data }: { data: Partial<WalletPaymentMethods> }): WalletPaymentMethods => ({
    accounts: data.accounts ?? [],
    // One that was given up half-way has no identifier: nobody can pay with it.
    cards: (data.cards ?? []).filter(({ GlobalIdentifier }) => GlobalIdentifier),
  }),
  newest: () => 'methods',
  emptyText: 'There was an error when payment methods',
};
