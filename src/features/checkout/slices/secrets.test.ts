import { expect, test, vi } from 'vitest';
import type { Action, Dispatch } from '#/core/data/operation';
import type { NewCard, PayRequest } from '../records';
import { tokenOf } from '../savedCard';
import { addPaymentCardWith3ds } from './addCreditCard';
import { addPayment, getPaymentMethods } from './checkout';
import { requestOtp, updateUserPin } from './paymentSecurity';

const challenge = {
  success: true,
  message: 'Your code is SECRET',
  data: { require3DS: true, id: 7, token: 'SECRET of the bank' },
};
const cards = [{ GlobalIdentifier: 'first', CardToken: 'SECRET of the card', CVV: 'SECRET' }];
const answers: Record<string, object> = {
  '/api/wallet/payment/methods': { success: true, data: { cards } },
  '/api/wallet/3ds/pay': challenge,
  '/api/wallet/card/3ds/add': challenge,
  '/api/user/pin/otp': { success: true, message: 'Sent', data: 'SECRET' },
  '/api/user/pin/update': { success: true, message: 'Saved', data: 'SECRET' },
};

test('no action contains a card token, a PIN or a bank token, but the caller gets the tokens', async () => {
  vi.stubGlobal('fetch', async (url: string) => Response.json(answers[new URL(url).pathname]));
  const actions: Action[] = [];
  const dispatch = ((work: Action | ((dispatch: Dispatch) => unknown)) =>
    typeof work === 'function' ? work(dispatch) : actions.push(work)) as Dispatch;

  const methods = await dispatch(getPaymentMethods(null));
  const paid = await dispatch(addPayment(null, { payment: { pin: 'SECRET' } } as PayRequest));
  const added = await dispatch(addPaymentCardWith3ds(null, { cardNumber: 'SECRET' } as NewCard));
  await dispatch(requestOtp(null));
  await dispatch(updateUserPin({ pin: 'SECRET', otp: 'SECRET' }, 1, null));

  const [card] = methods.kind === 'ok' ? methods.data.cards : [];
  expect(card && tokenOf(card)).toBe('SECRET of the card');
  for (const outcome of [paid, added]) expect(outcome).toEqual({ kind: 'ok', data: challenge });
  expect(actions.filter(({ type }) => type.endsWith('_SUCCESS'))).toHaveLength(5);
  expect(JSON.stringify(actions)).not.toContain('SECRET');
});
