/*
 * Checks two rules of the chat through its HTTP interface: different ways of starting a
 * conversation lead to the same one, and giving coins never creates or overdraws any. Each test
 * gets a new platform with its seeded data and a signed-in Selma, so changes don't carry over.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const { johannes } = demoUsers;

let platform: Platform;
let selma: Awaited<ReturnType<ReturnType<typeof caller>['signIn']>>;
beforeEach(async () => {
  platform = new Platform(features);
  selma = await caller(platform).signIn(demoUsers.selma);
});

test('there is one conversation with each business and each person, however it is started', async () => {
  const { body: channel } = await selma.get('/chat/api/chatchannel/get/2102');
  const begin = (chat_channel_id: number) =>
    selma.post('/chat/api/initiatechat', { chat_channel_id, user_id: demoUsers.selma.id, message: 'Hi' });
  const byChannel = await begin(channel.obj.id);
  const byBusiness = await selma.post('/chat/api/v2/initiatechat', {
    type: 'BUSINESS_ID',
    id: 2102,
    message: '',
  });
  // The second start has an empty message. The match below demands exactly one message, so it also
  // proves that an empty text isn't stored.
  expect(byBusiness.body.obj.id).toBe(byChannel.body.obj.id);
  const begun = platform.state.conversations.find(({ id }) => id === byChannel.body.obj.id);
  expect(begun).toMatchObject({ name: 'Kalahari Tours', messages: [{ message: 'Hi' }] });

  const { body: found } = await selma.get('/api/v2/concierge/contacts/1716?search=johannes');
  // The seeded conversation between the two. Starting from the contact's channel must lead here
  // and not to a second one.
  const held = platform.state.conversations.find(
    ({ kind, unread }) => kind === 'person' && unread.has(johannes.id) && unread.has(demoUsers.selma.id),
  );
  expect((await begin(found.data.data[0].primary_chat_channel_id)).body.obj.id).toBe(held?.id);
});

test('coins can be given to others, but no more than the user has', async () => {
  const give = (amount: string, recipient_user_id = johannes.id) =>
    selma.post(
      `/api/wallet/querls/give?recipient_user_id=${recipient_user_id}&amount=${amount}&business_id=1716`,
    );
  const { coins } = platform.state;
  // A copy, because the map in the state is changed in place and would otherwise be compared with
  // itself.
  const before = new Map(coins);
  // Selma begins with 1234.5 coins, so 1234.51 is one cent too much. The second argument of
  // `expect` names the failing amount.
  for (const amount of ['-5', '0.001', '1234.51', '1,000', 'NaN'])
    expect((await give(amount)).status, amount).toBe(422);
  expect((await give('10', demoUsers.selma.id)).status).toBe(422);
  expect((await give('10', 99)).status).toBe(404);
  expect(coins).toEqual(before);

  expect((await give('10')).status).toBe(200);
  // 1234.5 − 10 = 1224.5 for Selma and 86.2 + 10 = 96.2 for Johannes.
  expect([coins.get(demoUsers.selma.id), coins.get(johannes.id)]).toEqual([1224.5, 96.2]);
});
