import { beforeEach, expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { notices } from '#/core/notices/notify';
import { api, type PlatformResponse } from '#/core/platform/api';
import type { Account } from '#/core/platform/records';
import { startSession } from '#/core/user/session';
import { Conversation } from './Conversation';
import { shownOf, type Waiting } from './messageList';

type Hear = (event: unknown, isRepeated: boolean) => void;
const realtime = vi.hoisted<{ hear?: Hear }>(() => ({}));
vi.mock('#/device/realtime', () => ({
  subscribe(_channel: string, _event: string, hear: Hear) {
    realtime.hear = hear;
    return () => {};
  },
}));

/** Requests for messages that the tests haven't answered yet. */
const waiting: { skip: number; answer: (messages?: string[]) => Promise<void> }[] = [];

const dispatch = ((operation: unknown) =>
  typeof operation === 'function' ? operation(dispatch) : operation) as Dispatch;

/** Waits until everything that follows from a response has run. */
const settled = () => new Promise<void>(resolve => setTimeout(resolve));

beforeEach(() => {
  waiting.length = 0;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(api, 'get').mockImplementation(
    path =>
      new Promise<PlatformResponse>(resolve => {
        const skip = Number(path.text.split('/')[6]);
        waiting.push({
          skip,
          answer(messages) {
            const rows = messages?.map(message => ({
              userId: message.startsWith('me') ? 1 : 2,
              message,
              // The letters follow each other by a second.
              created_at: `2026-03-01 08:00:${message.charCodeAt(0) - 87}`,
            }));
            resolve(rows ? { status: 200, body: { obj: { messages: rows } } } : { status: 500 });
            return settled();
          },
        });
      }),
  );
});

const start = () => new Conversation(7, 1, dispatch);
const texts = (conversation: Conversation) =>
  shownOf(conversation.get().messages).map(({ message }) => message.message);

test('a hanging request does not block newer ones, and its late response is ignored', async () => {
  const conversation = start();
  conversation.readNewest();
  conversation.readNewest();
  await settled();
  expect(waiting).toHaveLength(1);
  conversation.readNewest();
  await settled();
  await waiting[1]?.answer(['b', 'a']);
  expect(texts(conversation)).toEqual(['b', 'a']);
  await waiting[0]?.answer(['a']);
  expect(texts(conversation)).toEqual(['b', 'a']);
  expect(conversation.get().status).toBe('ready');
});

test('a longer page is loaded to close a gap; if the gap is too long, the list restarts', async () => {
  const conversation = start();
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer(['b', 'a']);
  conversation.readNewest();
  await settled();
  await waiting[1]?.answer(['f', 'e']);
  expect(waiting[2]?.skip).toBe(0);
  await waiting[2]?.answer(['f', 'e', 'd', 'c', 'b', 'a']);
  expect(texts(conversation)).toEqual(['f', 'e', 'd', 'c', 'b', 'a']);

  conversation.readNewest();
  await settled();
  await waiting[3]?.answer(['z', 'y']);
  await waiting[4]?.answer(['z', 'y', 'x', 'w', 'v']);
  expect(texts(conversation)).toEqual(['z', 'y', 'x', 'w', 'v']);
  expect(conversation.get().hasMore).toBe(true);
});

test('loading the first page or an older one can be retried after a failure', async () => {
  const conversation = start();
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer();
  expect(conversation.get().status).toBe('failed');
  conversation.refresh();
  await settled();
  await waiting[1]?.answer(['b']);
  conversation.more();
  await settled();
  await waiting[2]?.answer();
  expect(conversation.get().status).toBe('moreFailed');
  conversation.more();
  await settled();
  await waiting[3]?.answer(['a']);
  expect(texts(conversation)).toEqual(['b', 'a']);
});

test('the next user is not told that the messages of the last one failed to load', async () => {
  notices.set({ toast: null });
  start().readNewest();
  await settled();
  await startSession({ account: { id: 2 } as Account, token: 'second' });
  await waiting[0]?.answer();
  expect(notices.get().toast).toBeNull();
});

test('an older page loads even if messages arrive during every request', async () => {
  const all = [...'onmlkjihgfedcba'];
  const conversation = start();
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer(all.slice(0, 5));
  conversation.more();
  await settled();
  for (const arrived of 'pqrstuvwxyz') {
    if (conversation.get().status === 'ready') break;
    all.unshift(arrived);
    const request = waiting.at(-1);
    await request?.answer(all.slice(request.skip, request.skip + 8));
  }
  expect(conversation.get().status).toBe('ready');
  const shown = texts(conversation);
  expect(shown.length).toBeGreaterThan(8);
  expect(shown).toEqual(all.slice(0, shown.length));
});

test('an equal message that comes while the newest page is loading is not hidden', async () => {
  const conversation = start();
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer(['a']);
  conversation.readNewest();
  await settled();
  conversation.follow();
  realtime.hear?.({ userId: 2, chatChannelId: 7, message: 'b', time: '2026-03-01 08:00:12' }, false);
  await waiting[1]?.answer(['b', 'a']);
  await waiting[2]?.answer(['b', 'b', 'a']);
  expect(texts(conversation)).toEqual(['b', 'b', 'a']);
  expect(waiting).toHaveLength(3);
});

test('an equal text appears once, even if the list contains it before it is confirmed', async () => {
  const confirm: (() => void)[] = [];
  vi.spyOn(api, 'post').mockImplementation(
    () =>
      new Promise<PlatformResponse>(resolve => {
        confirm.push(() => resolve({ status: 200, body: { success: true } }));
      }),
  );
  const conversation = start();
  conversation.readNewest();
  await settled();
  // The first one is written before the list is there.
  conversation.send('me');
  await waiting[0]?.answer(['a']);
  conversation.send('me');
  for (const done of confirm) {
    done();
    await settled();
    for (const request of waiting) await request.answer(['me', 'me', 'a']);
  }
  expect(texts(conversation)).toEqual(['me', 'me', 'a']);
});

test.each([null, undefined])('%s in place of a list of messages means that there are no more', async none => {
  const empty: PlatformResponse = { status: 200, body: { obj: { messages: none } } };
  vi.spyOn(api, 'get').mockResolvedValueOnce(empty);
  const conversation = start();
  await conversation.readNewest();
  expect(conversation.get()).toMatchObject({ status: 'ready', hasMore: false });
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer(['b', 'a']);
  vi.spyOn(api, 'get').mockResolvedValue(empty);
  await conversation.more();
  expect(conversation.get()).toMatchObject({ status: 'ready', hasMore: false });
  // An empty response must not remove messages that were loaded before.
  await conversation.refresh();
  expect(conversation.get().status).toBe('failed');
  expect(texts(conversation)).toEqual(['b', 'a']);
});

test('if an older page repeats the whole list, there are no more messages', async () => {
  const conversation = start();
  conversation.readNewest();
  await settled();
  await waiting[0]?.answer(['b', 'a']);
  conversation.more();
  await settled();
  await waiting[1]?.answer(['b', 'a']);
  expect(texts(conversation)).toEqual(['b', 'a']);
  expect(conversation.get()).toMatchObject({ status: 'ready', hasMore: false });
});

test('unconfirmed texts are restored after a restart until they have arrived', async () => {
  vi.spyOn(api, 'post').mockRejectedValue(new Error('cut'));
  const restart = async (...page: string[]) => {
    await settled();
    const conversation = start();
    await conversation.keepTexts();
    conversation.readNewest();
    await settled();
    await waiting.at(-1)?.answer(page);
    return conversation;
  };
  const first = await restart('a');
  await Promise.all(['me too', 'me first'].map(text => first.send(text)));
  const second = await restart('me too', 'a');
  expect(texts(second)).toEqual(['me first', 'me too', 'a']);
  // Only now the platform is asked to tell the others of the one that has arrived.
  expect(vi.mocked(api.get).mock.lastCall?.[0].text).toContain('triggerpusher');
  expect(second.get().messages.waiting).toMatchObject([
    { state: 'failed', message: { message: 'me first' } },
  ]);
  second.discard(second.get().messages.waiting[0] as Waiting);
  expect(texts(await restart('a'))).toEqual(['a']);

  // The same text was sent before, so the stored message isn't this one.
  const third = await restart('me again', 'a');
  await third.send('me again');
  const fourth = await restart('me again', 'a');
  expect(fourth.get().messages.waiting).toMatchObject([{ state: 'failed' }]);
});

test('a restored text that has arrived is shown once, even if a file is sent while the device still reads it', async () => {
  vi.spyOn(api, 'post').mockRejectedValueOnce(new Error('cut'));
  const first = start();
  first.keepTexts();
  first.readNewest();
  await settled();
  await waiting[0]?.answer(['a']);
  await first.send('me');
  const second = start();
  const restored = second.keepTexts();
  second.send('', { uri: 'blob:note', name: 'note.mp3' });
  await restored;
  second.readNewest();
  await settled();
  await waiting[1]?.answer(['me', 'a']);
  expect(texts(second).filter(text => text === 'me')).toHaveLength(1);
});

test('after a text is refused, the app notices that the conversation was closed', async () => {
  vi.spyOn(api, 'post').mockResolvedValueOnce({ status: 422, body: { success: false } });
  vi.spyOn(api, 'get').mockResolvedValueOnce({ status: 200, body: { obj: { inbox: { done: 'Y' } } } });
  const conversation = start();
  await conversation.send('me');
  await settled();
  expect(conversation.get()).toMatchObject({ hasEnded: true, messages: { waiting: [{ state: 'failed' }] } });
});

test('the reason for a refused text is shown even if the user was removed from the conversation', async () => {
  const message = 'You are not a member any more.';
  vi.spyOn(api, 'post').mockResolvedValueOnce({ status: 200, body: { success: false, message } });
  vi.spyOn(api, 'get').mockResolvedValueOnce({ status: 403, body: { success: false } });
  await start().send('me');
  await settled();
  expect(notices.get().toast).toMatchObject({ text: message });
});
