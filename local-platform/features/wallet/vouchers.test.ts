/*
 * Tests the voucher routes through the real feature list, with signed-in demo users as callers.
 * All tests share one platform, which is reset before each of them, so they may change its state
 * freely. Offers are picked by their properties and not by fixed ids.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { accountsOf } from '../checkout/cards';

const platform = new Platform(features);
const { selma, johannes } = demoUsers;
const as = (user: typeof selma) => caller(platform).signIn(user);
/**
 * The signed-in caller, derived from `as` because signing in is asynchronous.
 */
type Caller = Awaited<ReturnType<typeof as>>;

beforeEach(() => platform.reset());

const held = async (user: Caller) => (await user.get('/api/user-voucher/get/all/unclaimed')).body.data;
const claim = (user: Caller, user_voucher_id: number) =>
  user.post('/api/user-voucher/claim', { user_voucher_id, app_id: 1716, app_name: 'orvan' });
/**
 * The id of the first offer that fits, or `undefined`. The condition may return anything truthy,
 * since flags such as `is_premium` are numbers.
 */
const offer = (isWanted: (offer: (typeof platform.state.offers)[number]) => unknown) =>
  platform.state.offers.find(isWanted)?.id;

test('lists the vouchers of a business by type and category, page by page', async () => {
  const user = await as(selma);
  const list = '/api/grabvoucher/category/voucherstypelist';
  const pages = await Promise.all([1, 2, 3].map(page => user.get(`${list}/1716/GRABVOUCHER?page=${page}`)));
  // The 28 seeded offers of the family, ten to a page.
  expect(pages.map(({ body }) => body.data.data.length)).toEqual([10, 10, 8]);
  const { body: one } = await user.get(`${list}/2101/GIFTVOUCHER/11`);
  // An array must match in length too, so this also shows that the business has just one gift in
  // category 11. The seed sets `is_user_premium` to false, so the true value here belongs to the
  // user who asks.
  expect(one.data.data).toMatchObject([{ business_name: 'Bakery am Markt', is_user_premium: true }]);
  const { body: categories } = await user.get('/api/grabvoucher/categories/get?app_id=1716&type=GIFTVOUCHER');
  expect(categories.data).toHaveLength(5);
});

test('gives a free voucher only once, and a premium one to members only', async () => {
  const user = await as(johannes);
  // Premium offers are left out, as this user would be refused for another reason than the one
  // tested.
  const free = offer(({ value_now, is_premium }) => !value_now && !is_premium);
  expect((await user.get(`/api/grabvoucher/grab/${free}`)).body.type).toBe('FREE');
  expect((await user.get(`/api/grabvoucher/grab/${free}`)).body.success).toBe(false);
  // The refused second attempt has added nothing, and the user had no voucher before.
  expect(await held(user)).toHaveLength(1);
  const premium = offer(({ is_premium }) => is_premium);
  expect((await user.get(`/api/grabvoucher/grab/${premium}`)).status).toBe(403);
});

test('delivers a paid gift to the owner of the phone number, however it is written', async () => {
  const [giver, friend] = await Promise.all([as(selma), as(johannes)]);
  const [account] = accountsOf(platform.state, selma);
  const id = offer(({ is_gift, is_premium, value_now }) => is_gift && !is_premium && value_now < 100);
  // The same number in four forms: bare, with a leading zero, and with the country code after a
  // plus or after two zeros.
  const numbers = ['812345678', '081 234 5678', '+264 81-234 5678', '00264812345678'];
  // One after the other, since each round compares the friend's vouchers before and after its own
  // payment.
  for (const cellphone of numbers) {
    const { body } = await giver.get(`/api/grabvoucher/grab/${id}`);
    expect(body).toMatchObject({ type: 'PAID', data: [{ type: 'ITEM', product_type: 'GIFTVOUCHER' }, {}] });
    const before = await held(friend);
    // The amount comes from the answer to the grab, as an application would send it. `user_id` is
    // null, so only the phone number can lead to the friend.
    await giver.post('/api/wallet/3ds/pay', {
      amount: body.data[0].amount,
      payment: { method: 'account', account_id: account?.id, pin: demoPin },
      products: [{ type: 'giftvoucher', id, cellphone, message: 'Happy birthday!', user_id: null }],
    });
    expect(await held(friend)).toHaveLength(before.length + 1);
    // The newest message is at the front, and it goes to the number just as the giver wrote it.
    expect(platform.state.outbox[0]).toMatchObject({
      to: cellphone,
      text: expect.stringMatching(/birthday/),
    });
  }
});

test('only the owner can redeem a voucher, once and until its last day', async () => {
  const [user, other] = await Promise.all([as(selma), as(johannes)]);
  const [first, second] = await held(user);
  expect(first).not.toHaveProperty('code');
  // The other user has to try before the owner claims. Afterwards a refusal could also mean that
  // the voucher is already used.
  expect((await claim(other, first.id)).body.success).toBe(false);
  expect((await other.get(`/api/user-voucher/get/qr/${first.id}`)).body.success).toBe(false);
  expect((await claim(user, first.id)).body.success).toBe(true);
  expect((await claim(user, first.id)).body.success).toBe(false);

  // Changes the stored voucher directly, to bring it past its last day without waiting. If it
  // weren't found, the date would go to a throwaway object and the claim below would not be
  // refused for its date.
  const stored = platform.state.heldVouchers.find(({ id }) => id === second.id);
  Object.assign(stored ?? {}, { expire_date: '2020-01-31 12:00:00' });
  expect((await claim(user, second.id)).body.success).toBe(false);
  expect(await held(user)).toHaveLength(10);
});
