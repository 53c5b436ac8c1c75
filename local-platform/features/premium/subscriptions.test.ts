/*
 * Tests subscriptions through the platform's routes, from cart and payment to cancelling and
 * redeeming codes. The tests share one platform, which is reset before each of them, so they start
 * from the seeded records and unused codes. The helpers wrap the requests of a signed-in user; a
 * cart must be requested before paying, because its answer supplies the amount.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
const { selma, frieda } = demoUsers;
const as = (user: typeof selma) => caller(platform).signIn(user);
type Caller = Awaited<ReturnType<typeof as>>;

beforeEach(() => platform.reset());

const V2 = '/api/v2/app/subscriptions';
/**
 * Premium entries come first, whatever their age, so the expected orders below start with 51.
 */
const mine = async (user: Caller) => {
  const { body } = await user.get('/api/v3/app/subscriptions/mine?app_id=1716');
  return [...body.data.premium, ...body.data.subscriptions.data];
};
/**
 * Without a day the parameter is left out entirely, which the server treats differently from a
 * wrong day.
 */
const cart = (user: Caller, id: number, day = '') =>
  user.get(`${V2}/${id}/cart?app_id=1716${day && `&recurring_date_id=${day}`}`);
/**
 * The account id is derived from Selma, so call this for her.
 */
const pay = (user: Caller, id: number, amount: number, date_id?: number) =>
  user.post('/api/wallet/3ds/pay', {
    amount,
    payment: { method: 'account', account_id: 70_000 + selma.id, pin: demoPin },
    products: [{ type: 'subscription', id, date_id }],
  });

test('a subscription starts once it is paid, with the chosen debit day', async () => {
  const user = await as(selma);
  // Subscription 3 offers the days 1, 15 and 25, so both a missing day and day 4 are refused.
  expect((await cart(user, 3)).status).toBe(422);
  expect((await cart(user, 3, '4')).status).toBe(422);
  const { body } = await cart(user, 3, '25');
  // Still the four seeded ones: a cart alone starts nothing.
  expect(await mine(user)).toHaveLength(4);
  expect((await pay(user, 3, body.data.checkout[0].amount, 25)).body.success).toBe(true);
  expect(await mine(user)).toMatchObject([
    { id: 51 },
    { id: 3, subscribed: true, date_advice: 'Paid on: The 25th' },
    {},
    {},
    {},
  ]);
  expect((await cart(user, 3, '25')).status).toBe(422);
});

test('paying a failed debit keeps the debit day, and a subscription can be cancelled once', async () => {
  const user = await as(selma);
  const overdue = (await mine(user)).find(({ error }) => error);
  // An overdue subscription needs no day in its cart, because the stored day is kept.
  const { body } = await cart(user, overdue.id);
  await pay(user, overdue.id, body.data.checkout[0].amount);
  expect((await mine(user)).find(({ id }) => id === overdue.id)).toMatchObject({
    error: null,
    date_advice: overdue.date_advice,
  });
  const cancel = () => user.get(`${V2}/${overdue.id}/cancel?app_id=1716`);
  expect((await cancel()).status).toBe(200);
  expect((await cancel()).status).toBe(422);
  // Paying replaced the overdue record instead of adding one, so cancelling leaves three of four.
  expect(await mine(user)).toHaveLength(3);
});

test('a code adds its subscription or the membership, and only once', async () => {
  const user = await as(frieda);
  const redeem = (code: string) => user.get(`/api/subscription/redeem/${code}`);
  for (const code of ['COFFEE6', 'GOPREMIUM']) {
    expect((await redeem(code)).status).toBe(200);
    // The first redemption removed the code, so the second finds nothing.
    expect((await redeem(code)).status).toBe(422);
  }
  expect((await mine(user)).map(({ id }) => id)).toEqual([51, 6]);
  expect((await user.get('/api/user')).body.premium_member).toBe(1);
});
