import { expect, test } from 'vitest';
import { emptyForm, paymentRequest } from './paymentRequest';

const merchant = { business_id: 7, name: 'Bakery' };

test.each([
  ['an amount alone', { amount: '12.50' }, { amount: 12.5, cashback: null, reference: null }],
  ['an amount with a comma for a point', { amount: '12,50' }, { amount: 12.5 }],
  ['an amount that may mean two sums', { amount: '1,250' }, { amount: '1,250' }],
  ['a blank amount', { amount: ' ' }, { amount: ' ' }],
  ['cash-back', { wantsCashback: true, cashback: '100' }, { cashback: 100 }],
  ['cash-back that was switched off again', { cashback: '100' }, { cashback: null }],
  ['cash-back without a sum', { wantsCashback: true }, { cashback: null }],
  ['a reference', { reference: 'Table 4' }, { reference: 'Table 4' }],
])('asks the platform for %s', (_, typed, asked) => {
  expect(paymentRequest(merchant, { ...emptyForm, ...typed })).toMatchObject({ business_id: 7, ...asked });
});
