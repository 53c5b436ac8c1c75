import { beforeEach, expect, test } from 'vitest';
import { demoPin, demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
let selma: Awaited<ReturnType<ReturnType<typeof caller>['signIn']>>;
beforeEach(async () => {
  platform.reset();
  selma = await caller(platform).signIn(demoUsers.selma);
});

const line = { balls: [6, 1, 49, 3, 4, 5], powerballs: [], quickpick: 0 };
const ticket = { lottery_id: 21, lines: [line, line], lotto_plus_one: true, lotto_plus_two: false };
const reserve = async (change: object) =>
  (await selma.post('/api/v1/lotto/ticket/reserve', { ...ticket, ...change })).body;

test('the platform calculates the price of a ticket, and only the buyer can see the ticket', async () => {
  const { data } = await reserve({ total_cost: 1 });
  expect(data).toMatchObject({ line_cost: '7.50', total_cost: '15.00', line_count: 2 });
  const history = async () => (await selma.get('/api/v1/lotto/tickets')).body.data.data;
  const before = await history();

  const info = (await selma.get(`/api/v1/lotto/ticket/${data.ticket_id}/checkout?app_id=1716`)).body.data;
  const payment = { method: 'account', account_id: 70_000 + demoUsers.selma.id, pin: demoPin };
  const paid = await selma.post('/api/wallet/3ds/pay', { payment, amount: 15, products: [info.data] });
  expect(paid.body.message).toBe('Good luck!');
  expect(platform.state.coins.get(demoUsers.selma.id)).toBe(1219.5);
  expect((await history()).slice(1)).toEqual(before);
  expect((await selma.get(`/api/v1/lotto/ticket/${data.ticket_id}`)).body.data).toMatchObject({
    lines: [line, line],
    lotto_plus_one: 'Yes',
    lotto_plus_two: 'No',
  });
  const anil = await caller(platform).signIn(demoUsers.anil);
  expect((await anil.get(`/api/v1/lotto/ticket/${data.ticket_id}`)).status).toBe(404);
});

test.each([
  ['a number that is not on the grid', { lines: [{ ...line, balls: [1, 2, 3, 4, 5, 50] }] }],
  ['a number twice', { lines: [{ ...line, balls: [1, 2, 3, 4, 5, 5] }] }],
  ['too few numbers', { lines: [line, { ...line, balls: [1, 2] }] }],
  ['power balls that the lottery does not have', { lines: [{ ...line, powerballs: [1] }] }],
  ['no line', { lines: [] }],
  ['an add-on game that the lottery does not have', { lottery_id: 23, lotto_plus_two: true }],
  ['a draw that is over', { lottery_id: 26 }],
])('refuses a ticket with %s, and says why', async (_, change) => {
  expect(await reserve(change)).toEqual({ success: false, message: expect.stringMatching(/\.$/) });
});
