/*
 * Tests the chat from the outside: signed-in users send requests to a complete platform, and the
 * replies are compared with what other users then see. A few checks look into the platform's state
 * or spy on `publish`, where a reply wouldn't show the effect. The tests lean on seeded
 * conversations, whose members and state decide which requests are refused.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const { selma, johannes, anil } = demoUsers;
type Caller = ReturnType<typeof caller>;

let platform: Platform;
let users: Record<'selma' | 'johannes' | 'anil', Caller>;
// Tests send messages and remove members, so each one gets a new platform and signs in again.
beforeEach(async () => {
  platform = new Platform(features);
  const visitor = caller(platform);
  users = {
    selma: await visitor.signIn(selma),
    johannes: await visitor.signIn(johannes),
    anil: await visitor.signIn(anil),
  };
});

/**
 * Selma and Johannes are members of this conversation, Anil is not.
 */
const FRIENDS = 801;
/**
 * Selma is an admin of this group. Anil is a member without that right.
 */
const GROUP = 804;

const write = (user_id: number, chat_channel_id: number, user_message: string) => ({
  user_id,
  channel_type: 'SINGLE_CHANNEL',
  chat_channel_id,
  user_message,
});

test('a message is stored, counted as unread and published once to each member', async () => {
  // The spy records the calls and still lets them through.
  const publish = vi.spyOn(platform, 'publish');
  expect((await users.selma.post('/chat/api/sendmessage', write(selma.id, FRIENDS, 'Hi'))).status).toBe(200);
  // Storing a message must not publish it yet.
  expect(publish).not.toHaveBeenCalled();
  // Anil isn't in this conversation, yet his request publishes what is waiting. Selma's request
  // after it finds nothing left, which is why two calls are expected and not four.
  await users.anil.get('/chat/api/triggerpusher/json');
  await users.selma.get('/chat/api/triggerpusher/json');
  expect(publish.mock.calls.map(([channel]) => channel)).toEqual([
    `user-chat-channel-${selma.id}`,
    `user-chat-channel-${johannes.id}`,
  ]);
  const { body } = await users.johannes.get(`/chat/api/getallchat/${FRIENDS}/20/0/${johannes.id}/json`);
  expect(body.obj.messages).toHaveLength(20);
  expect(body.obj.messages[0]).toMatchObject({ userId: selma.id, message: 'Hi' });
  expect(body.obj.messages[0]).not.toHaveProperty('id');
  // Relies on the conversation of the two friends being the first in the state.
  const [conversation] = platform.state.conversations;
  // Johannes has fetched the messages above, but that alone doesn't mark them as read. The count
  // drops with the request to `readchat`.
  expect(conversation?.unread.get(johannes.id)).toBe(1);
  await users.johannes.get(`/chat/api/readchat/${FRIENDS}/${johannes.id}`);
  expect(conversation?.unread.get(johannes.id)).toBe(0);
});

test('only members can read a conversation, and only admins can remove others', async () => {
  const read = (user: Caller, id: number) => user.get(`/chat/api/getallchat/${GROUP}/20/0/${id}/json`);
  const remove = (user: Caller, user_id: number, user_to_remove_id: number) =>
    user.post('/chat/groupchat/removeuser', {
      chat_single_channel_inbox_id: GROUP,
      user_id,
      user_to_remove_id,
    });
  expect((await users.anil.get(`/chat/api/getallchat/${FRIENDS}/20/0/${anil.id}/json`)).status).toBe(403);
  expect((await users.anil.post('/chat/api/sendmessage', write(anil.id, FRIENDS, 'Hi'))).status).toBe(403);
  // Anil is in this group, so it is the foreign `user_id` that gets refused here.
  expect((await users.anil.post('/chat/api/sendmessage', write(selma.id, GROUP, 'Hi'))).status).toBe(403);
  // Conversation 805 has ended. Anil, who isn't a member, gets 403 and Selma 422, so membership is
  // checked before the end of the conversation.
  expect((await users.anil.post('/chat/api/sendmessage', write(anil.id, 805, 'Hi'))).status).toBe(403);
  expect((await users.selma.post('/chat/api/sendmessage', write(selma.id, 805, 'Hi'))).status).toBe(422);

  expect((await remove(users.anil, anil.id, selma.id)).status).toBe(403);
  // Shows that Anil could read until now, so the 403 below comes from his removal.
  expect((await read(users.anil, anil.id)).status).toBe(200);
  expect((await remove(users.selma, selma.id, anil.id)).status).toBe(200);
  expect((await read(users.anil, anil.id)).status).toBe(403);
});

// The columns are the content in base64, the name it is sent with, the expected type, the folder
// it is delivered from and what the address needs after the stored name. Only the PDF needs an
// ending, because its stored name has lost it. Audio is delivered from the video folder.
test.each([
  ['iVBORw0KGgo=', 'photo.png', 'IMAGE', 'image', ''],
  ['JVBERi0xLjQ=', 'My plan.pdf', 'PDF', 'image', '.pdf'],
  ['UEsDBBQABgA=', 'Who pays.xlsx', 'FILE', 'files', ''],
  ['//FQgAO//AA=', 'velmofile.aac', 'AUDIO', 'video', ''],
  ['GkXfo59ChoE=', 'velmofile.mp3', 'AUDIO', 'video', ''],
])(
  '%s, sent as %s, has the type %s and is delivered unchanged',
  async (file, file_name, kind, place, ending) => {
    const form = new FormData();
    const fields = { chat_single_channel_inbox_id: FRIENDS, user_id: selma.id, file, file_name };
    // Form fields are text, so the numeric ids have to be converted.
    for (const [name, value] of Object.entries({ ...fields, channelType: 'SINGLE_CHANNEL' }))
      form.set(name, String(value));
    await users.selma.post('/chat/api/mobile/sendfile', form);
    const { body } = await users.johannes.get(`/chat/api/getchatfiles/onefolder/${FRIENDS}`);
    const [newest] = body.obj.files;
    expect(newest.type).toBe(kind);
    // Goes to the server directly, without a signed-in caller.
    const delivered = await platform.app.request(`/cdn/${place}/upload/v1/${newest.file_name}${ending}`);
    // Comparing the base64 again shows that the bytes have survived the upload, the storage and
    // the delivery.
    expect(Buffer.from(await delivered.arrayBuffer()).toString('base64')).toBe(file);
  },
);

test('a milestone shows how many of its tasks are completed', async () => {
  const { selma: user } = users;
  const group = { chat_single_channel_inbox_id: GROUP, user_id: selma.id };
  const { body } = await user.post('/chat/groupchat/milestones/add', { ...group, name: 'Fire', tasks: [] });
  const chat_single_channel_inbox_milestone_id = body.obj.id;
  await user.post('/chat/groupchat/milestones/task/multiple/add', {
    chat_single_channel_inbox_milestone_id,
    user_id: selma.id,
    names: 'Wood|||||Matches|||||Grid',
  });
  const { body: tasks } = await user.get(`/chat/groupchat/milestone/tasks/${body.obj.id}/get`);
  // The second of the three tasks, "Matches". Completing it makes 1 of 3, hence 33.33.
  const task_id = tasks.obj[1].id;
  const { body: toggled } = await user.post('/chat/groupchat/milestones/task/toggle', { task_id });
  expect(toggled).toMatchObject({ obj: { id: task_id, completed: true }, milestone_tasks_completed: 33.33 });
  expect((await users.anil.get(`/chat/groupchat/milestones/${FRIENDS}/get`)).status).toBe(403);
});
