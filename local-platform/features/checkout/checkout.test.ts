/*
 * Runs payments and PIN changes against a whole platform, signed in as Selma. Most tests price a
 * parking ticket directly in the state, pay through the API and then look at the coin balance, the
 * transactions and a flag that the ticket's onPaid callback sets. Each test gets a new platform,
 * so balances start at 1234.5 again and no quote or used-up try is carried over.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { saveQuote } from './checkout';

const { selma, johannes } = demoUsers;

let platform: Platform;
let client: Awaited<ReturnType<ReturnType<typeof caller>['signIn']>>;
let isTicketPaid: boolean;

beforeEach(async () => {
  platform = new Platform(features);
  client = await caller(platform).signIn(selma);
  isTicketPaid = false;
});

const ticket = { type: 'parking', ticket_id: 'A 17' } as const;

/**
 * One amount is a text and one a number, so that the total also covers mixed rows.
 */
const priceTicket = () =>
  saveQuote(platform.state, selma, {
    product: ticket,
    rows: [
      { type: 'ITEM', name: 'Parking', desc: 'Post Street', amount: '12.10' },
      { type: 'FEE', name: 'Service fee', amount: 0.2 },
    ],
    onPaid() {
      isTicketPaid = true;
      return { message: 'Have a good drive!', copy: '4711' };
    },
  });

const balance = () => platform.state.coins.get(selma.id);
const coins = { method: 'account', account_id: 70_000 + selma.id, pin: demoPin };
/**
 * The amount is that of the items alone, 12.1, without the fee of 0.2. The buyer is still charged
 * 12.3.
 */
const pay = (payment: object = coins, product: object = ticket, amount = 12.1) =>
  client.post('/api/wallet/3ds/pay', { amount, payment, products: [product] });

test('charges the calculated price, and only once if asked several times', async () => {
  expect(priceTicket().at(-1)).toEqual({ type: 'TOTAL', amount: 12.3, currency: 'N$' });
  const responses = await Promise.all([pay(), pay(), pay()]);
  expect(isTicketPaid).toBe(true);
  // 1234.5 - 12.3: one charge for three requests.
  expect(balance()).toBe(1222.2);
  for (const { status, body } of responses) {
    expect(status).toBe(200);
    expect(body).toMatchObject({ success: true, message: 'Have a good drive!', data: { copy: '4711' } });
  }
  // A new quote has no stored response, so this payment is charged again: 1222.2 - 12.3 = 1209.9.
  priceTicket();
  await pay();
  expect(balance()).toBe(1209.9);
});

test.each([
  ['a wrong PIN', { ...coins, pin: '9999' }, ticket],
  ["somebody else's coins", { ...coins, account_id: 70_000 + johannes.id }, ticket],
  ["somebody else's card", { method: 'card', card_id: 'none', pin: demoPin }, ticket],
  ['a purchase that was never priced', coins, { type: 'parking', ticket_id: 'B 1' }],
  ['a price that the buyer has not seen', coins, ticket, 0.01],
])('refuses %s', async (_, payment, product, amount?: number) => {
  priceTicket();
  // Only the last case has an amount of its own. In the others it is undefined, and pay uses 12.1.
  const { status, body } = await pay(payment, product, amount);
  expect(status).toBeGreaterThanOrEqual(400);
  expect(body.message).toBeTruthy();
  expect(balance()).toBe(1234.5);
  expect(isTicketPaid).toBe(false);
});

test('charges a card once, after its bank has confirmed', async () => {
  priceTicket();
  const [saved] = platform.state.cards.get(selma.id) ?? [];
  const card = {
    method: 'card',
    card_id: saved?.GlobalIdentifier,
    token: saved?.CardToken,
    pin: demoPin,
  };
  const outcome = (token: string, status: string) => {
    const form = new FormData();
    for (const [field, value] of Object.entries({ token, status })) form.append(field, value);
    return client.post('/api/v1/services/3dsecure/outcome', form);
  };
  // This confirmation belongs to a quote that the next line replaces, so even a success must not
  // deliver anything.
  const earlier = await pay(card);
  priceTicket();
  // Three open confirmations for the same quote: one will fail, one pays, and the last finds the
  // purchase already paid.
  const [first, second, third] = [await pay(card), await pay(card), await pay(card)].map(
    ({ body }) => body.data,
  );
  await outcome(earlier.body.data.token, 'SUCCEED');
  await outcome(first.token, 'FAILED');
  expect(isTicketPaid).toBe(false);
  await outcome(second.token, 'SUCCEED');
  await outcome(third.token, 'SUCCEED');
  expect((await outcome(second.token, 'SUCCEED')).status).toBe(410);
  expect(isTicketPaid).toBe(true);
  const [newest, before] = platform.state.transactions;
  expect(newest).toMatchObject({ method: 'card', description: 'Parking', amount: -12.3 });
  // The transactions are newest first. A second charge for the ticket would show up here.
  expect(before?.description).not.toBe('Parking');
  expect(balance()).toBe(1234.5);
});

test('accepts a new PIN only with the code that was sent, and blocks guessing', async () => {
  await client.get('/api/user/pin/otp');
  const otp = platform.state.outbox[0]?.text.match(/\d{4}/)?.[0];
  const update = (pin: string) =>
    client.post('/api/user/pin/update?app_id=1716&app_name=orvan', { pin, otp });
  // The format is checked before the code, so this attempt doesn't use the code up. The next one
  // does, and repeating it fails.
  expect((await update('12a4')).status).toBe(422);
  expect((await update('04711')).status).toBe(200);
  expect((await update('04711')).status).toBe(422);
  priceTicket();
  for (let tries = 0; tries < 5; tries += 1) expect((await pay()).status).toBe(422);
  // The right PIN no longer helps after five wrong ones.
  expect((await pay({ ...coins, pin: '04711' })).status).toBe(429);
});
