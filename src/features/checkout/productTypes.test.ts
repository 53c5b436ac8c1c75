import { expect, test } from 'vitest';
import { type CheckoutSceneParams, getProductParam, upsellFor } from './productTypes';

const common = { title: 'Anything', cart: [] };
const merchant = {
  ...common,
  productType: 'pay_merchant_direct',
  product: { amount: '120.50', product_type: 'pay_merchant_direct' },
  merchantBusinessId: 2101,
} as const;
const lotto = { ticket: 55, lines: [[3, 9]] };

/** The product as it is sent: JSON drops fields that are undefined. */
const sent = (params: CheckoutSceneParams) => JSON.parse(JSON.stringify(getProductParam(params)));

test.each<[string, CheckoutSceneParams, object | null]>([
  [
    'cash-back typed as text, with a reference',
    { ...merchant, cashback: '25', reference: 'Table 4' },
    { type: 'pay_merchant_direct', id: 2101, amount: '120.50', cashback: 25, reference: 'Table 4' },
  ],
  [
    'a merchant payment without either',
    { ...merchant, cashback: null, reference: '' },
    { type: 'pay_merchant_direct', id: 2101, amount: '120.50', cashback: 0 },
  ],
  [
    "a satellite account's number twice",
    {
      ...common,
      productType: 'dstv',
      product: {
        currentAmount: 459,
        description: 'Compact',
        number: '1',
        status: 'OPEN',
        accountNumber: '402',
      },
    },
    {
      type: 'dstv',
      currentAmount: 459,
      description: 'Compact',
      number: '1',
      status: 'OPEN',
      customerno: '402',
      smartcardno: '402',
    },
  ],
  [
    'a subscription without a debit date',
    { ...common, productType: 'subscription', product: { id: 31 }, selected_date_id: null },
    { type: 'subscription', id: 31 },
  ],
  [
    'several products of a listing',
    { ...common, productType: 'listing_product', product: [{ id: 11, quantity: 2 }] },
    { type: 'listing_product', products: [{ id: 11, quantity: 2 }] },
  ],
  [
    "a lottery ticket as the platform's own record",
    { ...common, productType: 'lotto', product: lotto },
    lotto,
  ],
  ['nothing of an unknown type', { ...common, productType: 'toString' } as never, null],
])('sends %s', (_, params, expected) => {
  expect(sent(params)).toEqual([expected]);
});

test.each<[CheckoutSceneParams, string, string]>([
  [
    { ...common, productType: 'parking', product: { location_guid: 'a', ticket_number: 1 } },
    'Go Premium, Win Querl$ ',
    'Receive a Premium WIN Game each time you pay.',
  ],
  [
    { ...common, productType: 'voucher' } as never,
    'GO Premium, Earn Querl$ ',
    'Receive up to 30% Querl$ cashback and a Premium WIN Game.',
  ],
  [
    { ...common, title: 'Lotto', productType: 'lotto', product: lotto },
    'Go Premium, Earn Querl$ ',
    'Receive up to 30% Querl$ cashback and a Premium WIN Game.',
  ],
  [{ ...common, productType: 'new' } as never, 'Go Premium, Earn Querl$ ', 'Receive more $$$ when you pay!'],
])('the membership offer depends on the purchase', (params, title, description) => {
  expect(upsellFor(params)).toEqual({ title, description });
});
