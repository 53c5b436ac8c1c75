/*
 * Checks the rules for paying a merchant and for finding a parking ticket, through requests to a
 * platform with all the features. The tests share one platform and one signed-in user, so what one
 * of them saves is there for those after it.
 */
import { expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
/**
 * This is a promise; the tests await it where they use it.
 */
const selma = caller(platform).signIn(demoUsers.selma);

test.each([
  ['no amount', { business_id: 2102 }],
  ['an amount that is no number', { business_id: 2102, amount: '12,50' }],
  ['less than nothing', { business_id: 2102, amount: -5 }],
  ['cash from a merchant that hands out none', { business_id: 2101, amount: 5, cashback: 100 }],
  ['an unknown merchant', { business_id: 1, amount: 5 }],
])('refuses a payment with %s', async (_, body) => {
  const response = await (await selma).post('/api/wallet/merchant/payment/info', body);
  expect(response.body).toMatchObject({ success: false, message: expect.any(String) });
  // A refusal must come before any quote is saved. This also relies on order: the test below does
  // save quotes, so it has to stay after these cases.
  expect(platform.state.quotes).toEqual([]);
});

test('accepts the amount as a number or as a text, and adds the cash-back', async () => {
  for (const amount of [12.5, '12.50']) {
    const body = { business_id: 2102, amount, cashback: 100, reference: null };
    const response = await (await selma).post('/api/wallet/merchant/payment/info', body);
    // The last row is the total, 12.5 for the merchant plus 100 in cash. The null reference in the
    // body must not lead to a refusal.
    expect(response.body.data.checkout.at(-1)).toMatchObject({ type: 'TOTAL', amount: 112.5 });
  }
});

test('finds a parking ticket only at its own car park', async () => {
  const [ticket] = platform.state.parkingTickets;
  // The set leaves one guid per car park, so the first ticket is asked for once at each of the six
  // places.
  const guids = new Set(platform.state.parkingTickets.map(({ location_guid }) => location_guid));
  const responses = await Promise.all(
    [...guids].map(async guid =>
      (await selma).get(`/api/parking/ticket/${guid}?id=${ticket?.ticket_number}`),
    ),
  );
  expect(responses.filter(({ body }) => body.success)).toHaveLength(1);
});
