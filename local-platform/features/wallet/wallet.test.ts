/*
 * Tests coins, games and ID cards through the requests that the application makes, and then checks
 * the answers and the platform's state. The tests share one platform, which is reset before each
 * of them, so none depends on what another left behind. Signed-in callers use the API, while
 * `submit` plays the part of a web page opened from a returned address.
 */
import { beforeEach, expect, test } from 'vitest';
import { sum } from '#/core/formats/money';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { saveQuote } from '../checkout/checkout';

const platform = new Platform(features);
const { selma, johannes, frieda } = demoUsers;
const as = (user: typeof selma) => caller(platform).signIn(user);

beforeEach(() => platform.reset());

/**
 * A user without an entry has no coins, as in the balance route.
 */
const balanceOf = ({ id }: typeof selma) => platform.state.coins.get(id) ?? 0;
/**
 * Returned addresses are absolute, but the caller takes a path. A query string would be lost here.
 */
const pathOf = (url: string) => new URL(url).pathname;

/** Submits a form as the web page does: without cookies or a token. */
function submit(path: string, fields: Record<string, string> = {}) {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  return caller(platform).post(path, form);
}

test('the transactions of coins add up to the balance', async () => {
  const user = await as(selma);
  const pages = await Promise.all(
    [1, 2, 3, 4].map(page => user.get(`/api/wallet/querls/transactionhistory/10?page=${page}`)),
  );
  const rows = pages.map(({ body }) => body.data.data);
  // 25 transactions in pages of ten. The fourth page is past the end and must be empty, not an
  // error.
  expect(rows.map(({ length }) => length)).toEqual([10, 10, 5, 0]);
  // The history gives amounts without a sign, so the type has to restore it before adding up.
  const moved = rows.flat().map(({ type, amount }) => (type === 'DEPOSIT' ? amount : -amount));
  expect(sum(moved)).toBe(balanceOf(selma));
  const { body } = await (await as(frieda)).get('/api/wallet/card/transactionhistory/10');
  expect(body.data).toMatchObject({ data: [], next_page_url: null });
});

test('bought coins are added once, without the fee, and only if the bank confirms', async () => {
  const user = await as(selma);
  const buy = async (amount: string) => {
    const form = new FormData();
    const device = { app_id: '1716', app_name: 'orvan', app_version: '1.0.0', device_name: 'Phone' };
    for (const [name, value] of Object.entries({ amount, ...device, location: 'null' }))
      form.append(name, value);
    return (await user.post('/api/wallet/querls/buy', form)).body;
  };
  expect(await buy('1')).toMatchObject({ success: false });
  const refused = pathOf((await buy('102.00')).data.url);
  await submit(refused, { answer: 'no' });
  // The first answer is final: a "yes" after the "no" must not add coins.
  await submit(refused, { answer: 'yes' });
  expect(balanceOf(selma)).toBe(1234.5);

  const path = pathOf((await buy('102.00')).data.url);
  // Both forms are sent before either is answered, as with a double click. Coins added twice would
  // give 1434.5 instead of 1334.5.
  await Promise.all([1, 2].map(() => submit(path, { answer: 'yes' })));
  expect(balanceOf(selma)).toBe(1334.5);
  // Newest first: the card pays 102, then 100 coins arrive, and the fee of 2 appears only in the
  // card's row. The older third row shows that the refused purchase left no trace.
  expect(platform.state.transactions.slice(0, 3)).toMatchObject([
    { method: 'coins', amount: 100 },
    { method: 'card', amount: -102 },
    { description: 'Bakery am Markt' },
  ]);
});

test('a game pays its prize only once, and a member gets a new game with each payment', async () => {
  const user = await as(selma);
  const games = async () => (await user.get('/api/workvelmo/win/1716')).body.data;
  const { daily_game, my_games } = await games();
  expect(my_games).toHaveLength(6);
  // Each game is submitted twice. The first time must raise the balance, the second must leave it
  // as it is.
  for (const url of [daily_game, my_games[0].game_link]) {
    const before = balanceOf(selma);
    await submit(pathOf(url));
    const after = balanceOf(selma);
    expect(after).toBeGreaterThan(before);
    await submit(pathOf(url));
    expect(balanceOf(selma)).toBe(after);
  }
  // Both played games are gone: no daily game is left, and five of the six others remain.
  expect(await games()).toMatchObject({ daily_game: null, my_games: my_games.slice(1) });

  // Puts the quote straight into the state, without a request for it. The payment below refers to
  // it by the same product type and id.
  saveQuote(platform.state, selma, {
    product: { type: 'merchant_payment', id: 7 },
    rows: [{ type: 'ITEM', name: 'Bread', amount: 10 }],
  });
  const { status } = await user.post('/api/wallet/3ds/pay', {
    amount: 10,
    payment: { method: 'account', account_id: 70_000 + selma.id, pin: demoPin },
    products: [{ type: 'merchant_payment', id: 7 }],
  });
  expect(status).toBe(200);
  // Five games were left, and the payment brought one more.
  expect((await games()).my_games).toHaveLength(6);
});

test('an ID card belongs to the first user who links it', async () => {
  const [user, other] = await Promise.all([as(selma), as(johannes)]);
  // Without encoding, the "&" would end the parameter and cut the code down to "Books ".
  const link = (who: typeof user, code: string) =>
    who.post(`/api/user/identifiers/link?code=${encodeURIComponent(code)}`);
  expect((await link(user, 'Books & maps 12')).body.success).toBe(true);
  // A linked code is refused even for its owner, and the beginning of a code is not enough.
  for (const [who, code] of [
    [user, 'Books & maps 12'],
    [other, 'Books & maps 12'],
    [user, 'CHESS-64'],
    [user, 'Books'],
  ] as const)
    expect((await link(who, code)).body.success).toBe(false);
  const { id } = platform.state.idCards.find(({ code }) => code === 'Books & maps 12') ?? {};
  // This has to come before the owner deletes the card. Afterwards a 404 would say nothing about
  // ownership.
  expect((await other.post(`/api/user/identifier/${id}/delete`)).status).toBe(404);
  expect((await user.post(`/api/user/identifier/${id}/delete`)).status).toBe(200);
  // Deleting the card frees its code for another user.
  expect((await link(other, 'Books & maps 12')).body.success).toBe(true);
});
