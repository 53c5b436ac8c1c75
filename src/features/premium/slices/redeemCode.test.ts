import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { redeemCode } from './subscriptions';

const gym = { id: 7, date_advice: 'Paid on: Monday', error: 'The last payment failed' };

test.each<[string, object[], kind: string]>([
  ['brought a subscription', [gym, { id: 8 }], 'ok'],
  ['settled one', [{ ...gym, error: null }], 'ok'],
  ['moved the day of one', [{ ...gym, date_advice: 'Paid on: Friday' }], 'ok'],
  ['did nothing', [gym], 'refused'],
])('a code that is refused the second time, and %s the first time', async (_, after, kind) => {
  let held: object[] = [gym];
  vi.stubGlobal('fetch', async (url: string) => {
    if (url.includes('/mine')) return Response.json({ data: { subscriptions: { data: held } } });
    held = after;
    return Response.json({ success: false, message: 'This code was used before.' });
  });
  expect(await configureStore().dispatch(redeemCode('GYM7', null))).toMatchObject({ kind });
});
