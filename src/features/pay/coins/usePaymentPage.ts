import { useRef } from 'react';
import { useReturn } from '#/core/navigation/useReturn';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { session } from '#/core/user/session';
import { withTimeout } from '#/core/withTimeout';
import { snapshotBalance } from '#/features/accounts';
import { checkFirstText, whereToCheck } from '#/features/checkout';
import { openPaymentPage } from './openPaymentPage';

/** How long the message waits for the balance at most, in milliseconds. */
const PATIENCE = 3000;

/**
 * Opens the web page on which the user pays for coins. The page doesn't report its outcome: when the user returns, a
 * message says that there are more coins, or else where to look before paying again.
 */
export function usePaymentPage(): (url: string) => void {
  const { token } = useApp();
  const before = useRef<Promise<number | undefined>>(undefined);
  useReturn(async () => {
    const { number } = session;
    const known = before.current;
    before.current = undefined;
    if (!known) return;
    const [had, has] = (await withTimeout(Promise.all([known, snapshotBalance(token)]), PATIENCE)) ?? [];
    if (session.number !== number) return;
    if (had !== undefined && has !== undefined && has > had)
      return notify.toast('Your new Querl$ have arrived.');
    notify.alert(
      'Info',
      `If you have paid, your Querl$ should arrive soon. ${checkFirstText(whereToCheck('account'))}`,
    );
  });
  return url => {
    before.current = snapshotBalance(token);
    openPaymentPage(url);
  };
}
