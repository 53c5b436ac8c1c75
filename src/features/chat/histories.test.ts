import fc from 'fast-check';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { api, NoResponse, type PlatformResponse } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { signOut } from '#/core/user/session';
import { histories } from '../../../scripts/histories';
import { Conversation } from './Conversation';
import { shownOf, type Waiting } from './messageList';
import type { ChatMessage } from './records';
import { pushTrigger } from './requests/messages';
import type { Entry } from './storedMessages';

interface Listener {
  hear: (event: unknown, isRepeated: boolean) => void;
  onJoined: () => void;
  heard: Map<string, number>;
}
const { kept, listeners } = vi.hoisted(() => ({
  kept: new Map<string, string>(),
  listeners: new Set<Listener>(),
}));
vi.mock('#/core/storage/deviceStorage', () => ({
  device: {
    async read(key: string) {
      await wait(DISK);
      return kept.get(key) ?? null;
    },
    write: async (key: string, text: string) => kept.set(key, text),
    remove: async (key: string) => kept.delete(key),
  },
}));
vi.mock('#/device/files', () => ({ readBase64: async (uri: string) => uri }));
vi.mock('#/device/realtime', () => ({
  subscribe(_channel: string, _event: string, hear: Listener['hear'], onJoined: () => void) {
    const listener = { hear, onJoined, heard: new Map() };
    listeners.add(listener);
    if (platform.isJoined) onJoined();
    return () => listeners.delete(listener);
  },
}));

const ID = 7;
const ME = 1;
/** The other members of the group. */
const OTHERS = [2, 3];
const SECOND = 1000;
/** Longer than the longest request. */
const LONG = 210 * SECOND;
/** How long the device takes to read what it has stored. */
const DISK = 10;
const START = Date.parse('2026-03-01T06:00:00Z');

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
const wait = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time));
const never = new Promise<never>(() => {});

/** What can happen to a request: how long it takes there and back, and how it ends. */
const fates = [
  { up: 50, down: 50, end: 'answered' },
  { up: 50, down: 500, end: 'response lost' },
  { up: 50, down: 500, end: 'request lost' },
  { up: 50, down: 50, end: 'server error' },
  { up: 50, down: 50, end: 'refused' },
  { up: 3000, down: 50, end: 'answered' },
  { up: 50, down: 3000, end: 'answered' },
  { up: 50, down: 200 * SECOND, end: 'response lost' },
  { up: 50, down: 200 * SECOND, end: 'request lost' },
] as const;

interface Stored {
  author: number;
  text: string;
  file?: string;
  time: number;
}

/** The platform. Its list has times in full seconds, by its own clock. */
const platform = {
  stored: [] as Stored[],
  untold: [] as Stored[],
  unread: 0,
  isJoined: true,
  /** What happens to the requests that start now. */
  fate: fates[0] as (typeof fates)[number],
  /** Changes when the application restarts. Responses to earlier requests don't arrive then. */
  life: 0,
  /** Added to the time since the start of the tests. */
  clock: 0,
};

const written = ({ author, text, file }: Stored) => ({
  userId: author,
  chatChannelId: ID,
  message: text,
  file_type: file && 'AUDIO',
  file_name: file && `${file}/${file.split(' ')[0]}`,
});
const timeOf = ({ time }: Stored) => `${new Date(time).toISOString().slice(0, 19)}Z`;

function store(author: number, text: string, file?: string) {
  const message = { author, text, file, time: platform.clock + performance.now() };
  platform.stored.unshift(message);
  platform.untold.push(message);
  if (author !== ME) platform.unread += 1;
}

/** Sends the realtime events, some of them twice. Without a connection they are lost. */
function tell() {
  for (const message of platform.untold.splice(0)) {
    const event = { ...written(message), time: timeOf(message) };
    const text = JSON.stringify(event);
    const deliver = () => {
      for (const { hear, heard } of platform.isJoined ? [...listeners] : []) {
        const isRepeated = performance.now() - (heard.get(text) ?? -LONG) < 10 * SECOND;
        heard.set(text, performance.now());
        hear(event, isRepeated);
      }
    };
    setTimeout(deliver, 100);
    if (platform.stored.length % 3 === 0) setTimeout(deliver, 300);
  }
}

function join() {
  platform.isJoined = true;
  for (const { onJoined } of [...listeners]) onJoined();
}

async function request(work: () => object | undefined, fate = platform.fate): Promise<PlatformResponse> {
  const { life } = platform;
  await wait(fate.up);
  const isDone = fate.end !== 'request lost' && fate.end !== 'refused';
  const body = { success: true, obj: isDone ? work() : undefined };
  await wait(fate.down);
  if (platform.life !== life) return never;
  if (fate.end === 'answered') return { status: 200, body };
  if (fate.end === 'refused') return { status: 422, body: { success: false } };
  if (fate.end === 'server error') return { status: 500 };
  throw new NoResponse();
}

function read(text: string): object | undefined {
  if (text.includes('readchat')) platform.unread = 0;
  if (text.includes('triggerpusher')) tell();
  if (text.includes('getchatmaininfo')) return { inbox: { done: 'N' } };
  const [, , , , , limit = 0, skip = 0] = text.split('/').map(Number);
  const page = platform.stored.slice(skip, skip + limit);
  return { messages: page.map(message => ({ ...written(message), created_at: timeOf(message) })) };
}

const dispatch = ((operation: unknown) =>
  typeof operation === 'function' ? operation(dispatch) : operation) as Dispatch;

beforeAll(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(api, 'get').mockImplementation(({ text }: Path) =>
    // The application asks only once to tell the others of a message.
    request(() => read(text), text.includes('triggerpusher') ? fates[0] : undefined),
  );
  vi.spyOn(api, 'post').mockImplementation(({ text }: Path, _token, body) =>
    request(() => {
      if (text.includes('sendmessage')) store(ME, (body as { user_message: string }).user_message);
      return undefined;
    }),
  );
  vi.spyOn(api, 'postForm').mockImplementation((_path, _token, body) =>
    request(() => {
      store(ME, '', (body as { file: string }).file);
      return undefined;
    }),
  );
});
afterAll(() => vi.useRealTimers());

const words = ['ok', 'yes'] as const;
/** Others write texts, and send files with names of their own. */
function hearFromOther(word: number) {
  const number = platform.stored.length;
  const file = number % 4 === 1 ? `theirs.mp3 ${number}` : undefined;
  store(OTHERS[number % 2] as number, file ? '' : (words[word] as string), file);
}
const count = (list: string[], item: string) => list.filter(other => other === item).length;

/** The user with the application. */
class User {
  conversation = new Conversation(ID, ME, dispatch);
  private leave = () => {};
  /** Texts and files that the user sent from here, removed, sent again after a warning, or sent from elsewhere. */
  readonly wrote: string[] = [];
  readonly removed: string[] = [];
  readonly repeated: string[] = [];
  readonly elsewhere: string[] = [];
  /** Files that a restart has removed: only texts are stored on the device. */
  readonly lost: string[] = [];

  async start() {
    this.conversation = new Conversation(ID, ME, dispatch);
    this.conversation.keepTexts();
    this.open();
  }

  /** Does what the scene does, see `useConversation`. */
  private open() {
    const { conversation } = this;
    const look = () => {
      if (conversation.get().hasUnread) conversation.markAsRead();
    };
    const stops = [conversation.follow(), conversation.subscribe(look)];
    conversation.markLater();
    conversation.readNewest();
    dispatch(pushTrigger('token'));
    this.leave = () => {
      for (const stop of stops) stop();
    };
  }

  shown = () => shownOf(this.conversation.get().messages);
  unsent = () => this.shown().filter((entry): entry is Waiting => 'state' in entry && entry.state !== 'sent');
  failed = () => this.unsent().filter(({ state }) => state === 'failed' || state === 'unclear');
  contentOf = ({ file, message }: Entry) => file?.uri ?? message.message;
  /** While a file is being sent, the scene doesn't react. */
  private isBusy = () => this.unsent().some(({ file, state }) => file && state === 'pending');

  retry(entry: Waiting, decide: () => boolean) {
    const { life } = platform;
    vi.spyOn(notify, 'confirm').mockImplementation(async () => {
      // The question may be about a message that was sent again before this one. It was the last to change.
      const { waiting } = this.conversation.get().messages;
      const unsent = waiting.filter(({ state }) => state !== 'sent' && state !== 'removed');
      const [asked = entry] = unsent.toSorted((one, other) => other.since - one.since);
      await wait(SECOND);
      if (life !== platform.life) return never;
      const isAgreed = decide();
      if (isAgreed) this.repeated.push(this.contentOf(asked));
      return isAgreed;
    });
    this.conversation.retry(entry);
  }

  private send(text: string, name?: string) {
    if (this.isBusy()) return;
    const file = name ? { uri: `${name} ${this.wrote.length}`, name } : undefined;
    this.wrote.push(file?.uri ?? text);
    this.conversation.send(text, file);
  }

  /** All that can happen. `n` is from 0 to 3. */
  acts: Record<string, (n: number) => unknown> = {
    wait: n => pass([200, 2 * SECOND, 10 * SECOND, LONG][n] as number),
    write: n => {
      for (const text of n < 2 ? [words[n]] : words) this.send(text as string);
    },
    attach: n => this.send('', n % 2 ? 'song.mp3' : 'note.mp3'),
    'write elsewhere': n => {
      this.elsewhere.push(words[n % 2] as string);
      store(ME, words[n % 2] as string);
      tell();
    },
    'get a message': n => {
      hearFromOther(n % 2);
      // Some events come late, with the next ones.
      if (n < 2 || !this.conversation.get().messages.isLoaded) tell();
    },
    'get many messages': async n => {
      for (let left = 3 + 12 * n; left > 0; left -= 1) {
        hearFromOther((left % 3) % 2);
        if (n % 2) tell();
        await pass(1.1 * SECOND);
      }
    },
    'send again': n => {
      const entry = this.failed().at(n >> 1);
      if (entry && !this.isBusy()) this.retry(entry, () => n % 2 > 0);
    },
    remove: n => {
      const entry = this.failed().at(n);
      if (!entry || this.isBusy()) return;
      this.removed.push(this.contentOf(entry));
      this.conversation.discard(entry);
    },
    'scroll back': () => void this.conversation.more(),
    'lose or find the realtime connection': n => {
      if (n % 2) platform.isJoined = false;
      else join();
    },
    'leave and come back': async () => {
      this.leave();
      await pass(SECOND);
      this.open();
    },
    restart: async () => {
      await pass(2 * DISK);
      platform.life += 1;
      listeners.clear();
      this.lost.push(...this.wrote.filter(content => content.includes('.mp3')));
      await pass(5 * SECOND);
      await this.start();
    },
  };
}

const line = ({ userId, message, file_name }: Pick<ChatMessage, 'userId' | 'message' | 'file_name'>) =>
  `${userId} ${message || file_name}`;

/** The contents of the user's messages that have arrived since the start, and of those that are left. */
const resultOf = (user: User, before: number) => ({
  arrived: platform.stored
    .slice(0, platform.stored.length - before)
    .flatMap(({ author, text, file }) => (author === ME ? text || file || [] : [])),
  left: user.unsent().map(user.contentOf),
});

function check(user: User, before: number) {
  const unsent: Entry[] = user.unsent();
  const list = user.shown().filter(entry => !unsent.includes(entry));
  const all = platform.stored.map(message => line(written(message)));
  expect(list.length).toBeGreaterThanOrEqual(Math.min(all.length, 20));
  expect(list.map(({ message }) => line(message))).toEqual(all.slice(0, list.length));
  // The scene shows only one message for each key.
  expect(new Set(list.map(({ key }) => key)).size).toBe(list.length);

  const { arrived, left } = resultOf(user, before);
  for (const content of new Set(user.wrote)) {
    const wrote = count(user.wrote, content);
    const elsewhere = count(user.elsewhere, content);
    const there = count(arrived, content) - elsewhere;
    const gone = count(user.removed, content) + count(user.lost, content) + elsewhere;
    expect(there, `how often "${content}" was sent`).toBeLessThanOrEqual(
      wrote + count(user.repeated, content),
    );
    expect(there + count(left, content), `how often "${content}" is left`).toBeGreaterThanOrEqual(
      wrote - gone,
    );
  }
}

const history = fc.record({
  /** The messages that are already there. */
  known: fc.array(fc.record({ author: fc.constantFrom(...OTHERS, ME), text: fc.constantFrom(...words) }), {
    maxLength: 4,
  }),
  /** The difference between the platform's clock and the device's in milliseconds. */
  clock: fc.integer({ min: -600 * SECOND, max: 600 * SECOND }),
  /** Whether the messages are loaded before anything happens. */
  isLoaded: fc.boolean(),
  steps: fc.array(
    fc.record({
      act: fc.constantFrom(...Object.keys(new User().acts)),
      n: fc.nat(3),
      fate: fc.oneof(fc.constant(fates[0]), fc.constantFrom(...fates)),
    }),
    { maxLength: 14 },
  ),
});

/**
 * Whatever happens, each message that the user sends arrives once, unless the user sends it again after a
 * warning. None disappears, and once the connection works, the list is that of the platform.
 */
test('no message is lost, repeated or shown twice, whatever happens to the connection', async () => {
  const property = fc.asyncProperty(history, async ({ known, clock, isLoaded, steps }) => {
    kept.clear();
    listeners.clear();
    vi.clearAllTimers();
    vi.setSystemTime(START);
    Object.assign(platform, { stored: [], isJoined: true, fate: fates[0], life: platform.life + 1 });
    platform.clock = START + clock - performance.now();
    for (const { author, text } of known) {
      store(author, text);
      await pass(SECOND);
    }
    Object.assign(platform, { untold: [], unread: 0 });
    const user = new User();
    await user.start();
    if (isLoaded) await pass(SECOND);
    for (const { act, n, fate } of steps) {
      platform.fate = fate;
      await user.acts[act]?.(n);
      await pass(0);
    }

    platform.fate = fates[0];
    await pass(2 * LONG);
    // If the connection has always worked, events alone keep the list complete. After a restart, texts whose
    // responses never came may show twice until the user decides.
    const isTold = platform.isJoined && !platform.untold.length;
    if (isTold && steps.every(({ act, fate }) => act !== 'restart' && fate.end === 'answered')) {
      const shown = user.shown().map(({ message }) => line(message));
      const all = platform.stored.map(message => line(written(message)));
      expect(shown).toEqual(all.slice(0, shown.length));
    }
    join();
    await pass(5 * SECOND);
    check(user, known.length);
    expect(platform.unread).toBe(0);
    expect(platform.untold.filter(({ author }) => author === ME)).toEqual([]);
    expect(user.unsent()).toEqual(user.failed());

    // Now the user sends again what is missing.
    for (let turn = 0; turn < 50 && user.failed().length; turn += 1) {
      const entry = user.failed().at(-1) as Waiting;
      const content = user.contentOf(entry);
      user.retry(entry, () => {
        const { arrived, left } = resultOf(user, known.length);
        const isMissing = count(arrived, content) + count(left, content) <= count(user.wrote, content);
        if (!isMissing) user.conversation.discard(entry);
        return isMissing;
      });
      await pass(5 * SECOND);
    }
    expect(user.unsent()).toEqual([]);
    check(user, known.length);

    // The response to a last message comes after the user has signed out.
    user.conversation.send('mine');
    await pass(DISK);
    expect(kept.get('unsentTexts')).toContain('mine');
    await signOut();
    await pass(LONG);
    expect(kept.has('unsentTexts')).toBe(false);
  });
  // After a restart, the user writes the unsent text again while the device still reads it.
  const again = [
    { act: 'wait', n: 0, fate: fates[0] },
    { act: 'write', n: 0, fate: fates[2] },
    { act: 'restart', n: 0, fate: fates[0] },
    { act: 'write', n: 0, fate: fates[0] },
  ];
  // Many first messages arrive at once, in the middle of a request.
  const burst = [
    { act: 'get many messages', n: 2, fate: fates[0] },
    { act: 'write elsewhere', n: 0, fate: fates[0] },
  ];
  await fc.assert(property, {
    ...histories(1000),
    examples: [
      [{ known: [], clock: 0, isLoaded: false, steps: again }],
      [{ known: [], clock: 0, isLoaded: true, steps: burst }],
    ],
  });
});
