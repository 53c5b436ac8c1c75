/*
 * Runs the assembled features through requests of a signed-in user and checks what comes back: the
 * chosen tiles, refused input, codes and loyalty levels. Each test gets a new Platform and a new
 * sign-in from beforeEach, so what one test saves or spends does not reach the next.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { countSpending } from '../wallet/campaigns';
import { OWN_GROUP, tileId } from './homeContent';

let platform: Platform;
let selma: Awaited<ReturnType<ReturnType<typeof caller>['signIn']>>;
beforeEach(async () => {
  platform = new Platform(features);
  selma = await caller(platform).signIn(demoUsers.selma);
});

const namesOf = (rows: { name: string }[]) => rows.map(({ name }) => name);

test('shows the tiles that the user has chosen, in that order', async () => {
  // The update only stores the choice; the home screen shows it after the user's own group is set
  // as well. "Switch" is not among the three, but homeTilesOf adds it at the end, while the list
  // route leaves it among the tiles not chosen.
  const navigation = [tileId('Lotto'), tileId('Pay'), tileId('Water')];
  await selma.post('/api/app/1716/navigation/update', { navigation });
  await selma.post(`/api/app/1716/navigation/group/${OWN_GROUP}/set`);
  const { body } = await selma.get('/api/app/1716/navigation?app_version=1.0.0');
  expect(namesOf(body.data.navigation.data)).toEqual(['Lotto', 'Pay', 'Water', 'Switch']);
  const list = await selma.get('/api/app/1716/navigation/list?page=1');
  expect(namesOf(list.body.data.data).slice(0, 3)).toEqual(['Lotto', 'Pay', 'Water']);
});

// Each row breaks one rule of isChoice. The twelve ids from 301 to 312 exist and differ, so only
// their number, one above the limit, can cause the refusal.
test.each([
  ['the same tile twice', [301, 301]],
  ['an unknown tile', [1]],
  ['too many tiles', Array.from({ length: 12 }, (_, index) => 301 + index)],
  ['no tiles', []],
])('refuses a choice of tiles with %s', async (_, navigation) => {
  expect((await selma.post('/api/app/1716/navigation/update', { navigation })).status).toBe(422);
});

test("refuses another user's id", async () => {
  const { johannes } = demoUsers;
  const responses = await Promise.all([
    selma.get(`/chat/unreadchats/${johannes.id}/api`),
    selma.post('/chat/api/initiatechat', { chat_channel_id: 6, message: 'Hi', user_id: johannes.id }),
    selma.post('/api/user/adddevice', { user_id: johannes.id, type: 'android', app_id: 1716 }),
  ]);
  expect(responses.map(({ status }) => status)).toEqual([403, 403, 403]);
});

test('a code gives its coins only once', async () => {
  const balance = async () => (await selma.get('/api/wallet/querls/balance')).body.data.balance;
  expect((await selma.post('/api/user/code/redeem', { code: 'welcome' })).status).toBe(200);
  // The other spelling shows that a change of case does not make it a new code.
  expect((await selma.post('/api/user/code/redeem', { code: 'WELCOME' })).status).toBe(422);
  expect(await balance()).toBe(1259.5);
});

test('a user reaches the next level by spending', async () => {
  const progress = async () =>
    (await selma.get('/api/rewards/loyalties/tiered/primary?app_id=1716')).body.data;
  expect(await progress()).toMatchObject({ spent: 375, level: { name: 'Silver', goal: 1500 } });
  // Spending is added straight to the state, without a payment. 375 + 1200 makes 1575, which is 75
  // above the goal of 1500, and those 75 count towards Gold.
  countSpending(platform.state, demoUsers.selma.id, { amount: 1200, business: 'Garage', description: '' });
  expect(await progress()).toMatchObject({ spent: 75, level: { name: 'Gold' } });
});
