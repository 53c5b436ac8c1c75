/*
 * Asks for prices, pays them and looks at what is remembered afterwards. All tests share one
 * platform, which is reset before each of them. `pay` takes the checkout rows that a cart route
 * has returned and sends their total back with the product. Comparing the history before and after
 * shows that only a payment changes it.
 */
import { beforeEach, expect, test } from 'vitest';
import type { CheckoutCartRow } from '#/features/checkout';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
beforeEach(() => platform.reset());

const vas = '/api/wallet/vas';
const signIn = (user = demoUsers.selma) => caller(platform).signIn(user);

/** Pays with coins, like the checkout does. */
async function pay(user: Awaited<ReturnType<typeof signIn>>, cart: CheckoutCartRow[], product: object) {
  // The payment needs the id of an account, so the user's payment methods are fetched first.
  const { body } = await user.get('/api/wallet/payment/methods');
  const payment = { method: 'account', account_id: body.data.accounts[0].id, pin: demoPin };
  // The last row of a checkout is its total, which is the amount to pay.
  return user.post('/api/wallet/3ds/pay', { payment, products: [product], amount: cart.at(-1)?.amount });
}

test('adds VAT to a top-up, and stores the number only once it is paid', async () => {
  const selma = await signIn();
  const history = async () => (await selma.get(`${vas}/history/airtime`)).body.data;
  const before = await history();
  const { checkout } = (await selma.get(`${vas}/airtime/10`)).body.data;
  // 10 of airtime and 15% VAT: 10 + 1.5 = 11.5.
  expect(checkout.at(-1)).toMatchObject({ type: 'TOTAL', amount: 11.5 });
  expect(await history()).toEqual(before);

  const product = { type: 'airtimetopup', cellphone: '0811234567' };
  expect((await pay(selma, checkout, product)).body.message).toContain('0811234567');
  // This number was second in the seeded list. Paying for it again moves it to the front and
  // doesn't list it twice.
  expect(await history()).toEqual(['0811234567', '0812345678', '0853334444']);
});

// "ten" and "12,50" are no numbers in JavaScript, 0 and -5 are not above zero, and 5000.01 is just
// over the limit. The other paths have an amount that would do, or none, and fail on the meter,
// product or voucher, except for the first TV path, whose amount is 0.
test.each([
  'airtime/0',
  'airtime/ten',
  'airtime/12,50',
  'airtime/-5',
  'airtime/5000.01',
  'elec/cart/0/04012345678',
  'elec/cart/50/1',
  'dstv/cart/0?description=Family&number=4021779',
  'dstv/cart/50?description=Family&number=4021557',
  'voucher/none',
])('refuses %s, and says why', async path => {
  const { status, body } = await (await signIn()).get(`${vas}/${path}`);
  // These refusals have status 200; only `success` and the message show that something is wrong.
  expect(status).toBe(200);
  expect(body).toEqual({ success: false, message: expect.stringMatching(/\.$/) });
});

test('gives a token for a water meter, and also lists its number for electricity', async () => {
  const selma = await signIn();
  const { checkout } = (await selma.get(`${vas}/elec/cart/75.50/20330022`)).body.data;
  const { data } = (await pay(selma, checkout, { type: 'elecwater', meterno: '20330022' })).body;
  expect(data.copy).toMatch(/^\d{20}$/);
  // The message shows the token in groups of four, so the spaces have to go before it can be
  // compared with the plain digits in `copy`.
  expect(platform.state.outbox[0]?.text.replace(/ /g, '')).toContain(data.copy);
  expect((await selma.get(`${vas}/history/elec`)).body.data[0]).toBe('20330022');
});

test('finds a TV customer by either number, and nobody by a wrong one', async () => {
  const frieda = await signIn(demoUsers.frieda);
  // The first two numbers belong to the same customer, so their answers must be equal. The third
  // belongs to nobody, which is a normal answer with `null` and not an error.
  const [own, card, other] = await Promise.all(
    ['4021557', '70223344556', '1'].map(number => frieda.get(`${vas}/dstv/${number}`)),
  );
  expect(own?.body.data.data.accounts).toHaveLength(3);
  expect(card?.body).toEqual(own?.body);
  expect(other?.body).toEqual({ success: true, data: { data: null } });
  // Looking a customer up is not paying: Frieda has no seeded numbers and still has none.
  expect((await frieda.get(`${vas}/history/dstv`)).body.data).toEqual([]);
});
