import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import type { WalletAccount } from '../records';
import { CardFace, CardRow } from './CardRow';

/** The user's accounts. Mauritius has no coins. */
export function AccountCards({ accounts }: { accounts: WalletAccount[] }) {
  const hasCoins = !isInMauritius(useApp());
  return (
    <CardRow>
      {accounts
        .filter(({ name }) => hasCoins || name !== 'QUERLS')
        .map(account => (
          <AccountFace key={account.id} account={account} />
        ))}
    </CardRow>
  );
}

export function AccountFace({ account: { CardType, nickname, balance } }: { account: WalletAccount }) {
  return <CardFace type={CardType} title={nickname} lines={[balance.toFixed(2)]} />;
}
