import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { redeemCode } from './subscriptions';

const gym = { id: 7, date_advice: 'Paid on: Monday', error: 'The last payment failed' };

const may = { data: { end_date: '2030-05-01' } };
const june = { data: { end_date: '2030-06-01' } };

test.each<[string, after: object[], paidUntil: object, kind: string]>([
  ['added a subscription', [gym, { id: 8 }], may, 'ok'],
  ['cleared the error of a subscription', [{ ...gym, error: null }], may, 'ok'],
  ['moved the debit day of a subscription', [{ ...gym, date_advice: 'Paid on: Friday' }], may, 'ok'],
  ['extended a subscription', [gym], june, 'ok'],
  ['changed nothing', [gym], may, 'refused'],
  ['had an unknown result', [gym], {}, 'refused'],
])('whether a refused code counts as redeemed if its first attempt %s', async (_, after, paidUntil, kind) => {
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
