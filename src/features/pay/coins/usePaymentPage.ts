import { useRef } from 'react';
import { useApp } from '#/core/appContext';
import { inTime } from '#/core/inTime';
import { notify } from '#/core/notify';
import { session } from '#/core/session';
import { useReturn } from '#/core/useReturn';
import { traceBalance } from '#/features/accounts';
import { lookFirst, placeOf } from '#/features/checkout';
import { openPaymentPage } from './openPaymentPage';

/** For the balance, when the user waits for what it tells. */
const PATIENCE = 3000;

/**
 * Opens the page on which coins are paid, which doesn't tell how that ended. Whoever comes back without more coins is
 * told where to look before they pay again.
 */
export function usePaymentPage(): (url: string) => void {
  const { token } = useApp();
  const before = useRef<Promise<number | undefined>>(undefined);
  useReturn(async () => {
    const { number } = session;
    const known = before.current;
    before.current = undefined;
    if (!known) return;
    const [had, has] = (await inTime(Promise.all([known, traceBalance(token)]), PATIENCE)) ?? [];
    if (session.number !== number || (had !== undefined && has !== undefined && has > had)) return;
    notify.alert('Info', `If you have paid, your Querl$ may take a moment. ${lookFirst(placeOf('account'))}`);
  });
  return url => {
    before.current = traceBalance(token);
    openPaymentPage(url);
  };
}
