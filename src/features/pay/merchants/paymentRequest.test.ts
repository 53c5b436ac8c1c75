import { expect, test } from 'vitest';
import { emptyForm, paymentRequest } from './paymentRequest';

const merchant = { business_id: 7, name: 'Bakery' };

test.each([
  ['an amount only', { amount: '12.50' }, { amount: 12.5, cashback: 0, reference: null }],
  ['an amount with a decimal comma', { amount: '12,50' }, { amount: 12.5 }],
  ['an ambiguous amount, unchanged', { amount: '1,250' }, { amount: '1,250' }],
  ['a blank amount, unchanged', { amount: ' ' }, { amount: ' ' }],
  ['cash-back', { wantsCashback: true, cashback: '100' }, { cashback: 100 }],
  ['no cash-back if it was switched off again', { cashback: '100' }, { cashback: 0 }],
  ['no cash-back if its amount is empty', { wantsCashback: true }, { cashback: 0 }],
  ['a reference', { reference: 'Table 4' }, { reference: 'Table 4' }],
])('sends %s', (_, typed, asked) => {
  const request = paymentRequest('listed', merchant, { ...emptyForm, ...typed });
  expect(request).toMatchObject({ business_id: 7, ...asked });
});

test('amounts for a scanned merchant are sent as texts', () => {
  const ask = (typed: object) => paymentRequest('scanned', merchant, { ...emptyForm, ...typed });
  expect(ask({ amount: '12,50' })).toMatchObject({ amount: '12.50', cashback: null });
  expect(ask({ amount: '5', wantsCashback: true, cashback: '100' })).toMatchObject({ cashback: '100' });
});
