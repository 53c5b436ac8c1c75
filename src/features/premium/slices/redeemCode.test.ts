import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { redeemCode } from './subscriptions';

const gym = { id: 7, date_advice: 'Paid on: Monday', error: 'The last payment failed' };

const may = { data: { end_date: '2030-05-01' } };
const june = { data: { end_date: '2030-06-01' } };

test.each<[string, after: object[], paidUntil: object, kind: string]>([
  ['brought a subscription', [gym, { id: 8 }], may, 'ok'],
  ['settled one', [{ ...gym, error: null }], may, 'ok'],
  ['moved the day of one', [{ ...gym, date_advice: 'Paid on: Friday' }], may, 'ok'],
  ['paid one for longer', [gym], june, 'ok'],
  ['did nothing', [gym], may, 'refused'],
  ['did nobody knows what', [gym], {}, 'refused'],
])('a code that is refused the second time, and %s the first time', async (_, after, paidUntil, kind) => {
  let held: object[] = [gym];
  let detail: object = may;
  vi.stubGlobal('fetch', async (url: string) => {
    if (url.includes('/mine')) return Response.json({ data: { subscriptions: { data: held } } });
    if (url.includes('/show')) return Response.json(detail);
    held = after;
    detail = paidUntil;
    return Response.json({ success: false, message: 'This code was used before.' });
  });
  expect(await configureStore().dispatch(redeemCode('GYM7', null))).toMatchObject({ kind });
});
