import { expect, test } from 'vitest';
import { emptyForm, paymentRequest, titles } from './paymentRequest';

const merchant = { business_id: 7, name: 'Bakery' };

test.each([
  ['an amount alone', { amount: '12.50' }, { amount: 12.5, cashback: 0, reference: null }],
  ['an amount with a comma for a point', { amount: '12,50' }, { amount: 12.5 }],
  ['an amount that may mean two sums', { amount: '1,250' }, { amount: '1,250' }],
  ['a blank amount', { amount: ' ' }, { amount: ' ' }],
  ['cash-back', { wantsCashback: true, cashback: '100' }, { cashback: 100 }],
  ['cash-back that was switched off again', { cashback: '100' }, { cashback: 0 }],
  ['cash-back without a sum', { wantsCashback: true }, { cashback: 0 }],
  ['a reference', { reference: 'Table 4' }, { reference: 'Table 4' }],
])('asks the platform for %s', (_, typed, asked) => {
  const request = paymentRequest(titles.listed, merchant, { ...emptyForm, ...typed });
  expect(request).toMatchObject({ business_id: 7, ...asked });
});

test('sums for a merchant whose code was scanned go out as texts', () => {
  const ask = (typed: object) => paymentRequest(titles.scanned, merchant, { ...emptyForm, ...typed });
  expect(ask({ amount: '12,50' })).toMatchObject({ amount: '12.50', cashback: null });
  expect(ask({ amount: '5', wantsCashback: true, cashback: '100' })).toMatchObject({ cashback: '100' });
});
