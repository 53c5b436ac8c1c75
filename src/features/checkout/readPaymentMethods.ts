import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, numberOf } from '#/core/platform/read';
import type { SentCard, WalletAccount, WalletPaymentMethods } from './records';
import { receiveCard } from './savedCard';

interface PaymentMethodsResponse {
  data: { accounts?: WalletAccount[] | null; cards?: SentCard[] | null };
}

/** Accounts other than the coins may lack `nad_value`, and new accounts may lack both amounts. */
function readAccount(account: WalletAccount): WalletAccount {
  const balance = numberOf(account.balance ?? account.nad_value ?? 0);
  return { ...account, balance, nad_value: numberOf(account.nad_value ?? balance) };
}

/** The part that the operations of several slices have in common. */
export const readPaymentMethods = {
  request: (token: Token) => api.get(path`/api/wallet/payment/methods`, token),
  pick: ({ data }: PaymentMethodsResponse): WalletPaymentMethods => ({
    accounts: listOf(data.accounts).map(readAccount),
    // A card whose registration was never finished has no identifier, and can't be used to pay.
    cards: listOf(data.cards)
      .filter(({ GlobalIdentifier }) => GlobalIdentifier)
      .map(receiveCard),
  }),
  onlyNewest: true,
  emptyText: 'There was an error when payment methods',
};
