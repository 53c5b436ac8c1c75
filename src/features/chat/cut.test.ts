import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { api, type PlatformResponse } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { subscribe } from '#/device/realtime';
import { Conversation } from './Conversation';
import { shownOf, type Waiting } from './messageList';
import type { ChatMessage } from './records';
import type { Entry } from './storedMessages';

vi.mock('#/device/realtime', () => ({ subscribe: vi.fn() }));
vi.mock('#/device/files', () => ({ readBase64: async (uri: string) => uri }));

const ID = 7;
const ME = 1;
const OTHER = 2;
const SECOND = 1000;
const HOUR = 3600 * SECOND;

/** Random numbers from 0 to 1, always the same for the same seed. */
function randomFrom(seed: number) {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

interface Stored {
  author: number;
  text: string;
  file?: string;
  time: number;
}

/** A platform with a slow connection that is cut for a minute. Its clock differs from the device's. */
class Line {
  readonly stored: Stored[] = [];
  private untold: Stored[] = [];
  isCut = false;
  private heardAt = 0;

  constructor(
    readonly random: () => number,
    private readonly clock: number,
  ) {}

  below = (most: number) => Math.floor(this.random() * most);
  pick = <Item>(items: Item[]) => items[this.below(items.length)] as Item;

  private readonly wait = (most: number) =>
    new Promise<void>(resolve => setTimeout(resolve, 20 + this.below(most)));

  /** The platform's response. Fails if the connection is cut before the request or the response arrives. */
  async ask(answer: () => PlatformResponse): Promise<PlatformResponse> {
    if (this.isCut) throw new Error('cut');
    await this.wait(1500);
    if (this.isCut) throw new Error('cut');
    const reply = answer();
    await this.wait(1500);
    if (this.isCut) throw new Error('cut');
    return reply;
  }

  store(author: number, text: string, file?: string) {
    const message = { author, text, file, time: Date.now() + this.clock };
    this.stored.unshift(message);
    this.untold.push(message);
  }

  /** Sends the realtime events in the order of the messages, some twice. During a cut they are lost. */
  tell() {
    const [, , hear] = vi.mocked(subscribe).mock.lastCall ?? [];
    for (const message of this.untold.splice(0)) {
      this.heardAt = Math.max(this.heardAt, Date.now() + 20 + this.below(400));
      const event = { ...written(message), time: new Date(message.time).toISOString() };
      for (const isRepeated of message.time % 4 ? [false] : [false, true])
        setTimeout(() => !this.isCut && hear?.(event, isRepeated), this.heardAt - Date.now());
    }
  }
}

/** The platform puts each file into a folder and keeps its name. */
const written = ({ author, text, file }: Stored) => ({
  userId: author,
  chatChannelId: ID,
  message: text,
  file_type: file && 'AUDIO',
  file_name: file && `${file}/${file.split(' ')[0]}`,
});

const read = (message: Stored) => ({
  ...written(message),
  created_at: new Date(message.time + 2 * HOUR).toISOString().slice(0, 19).replace('T', ' '),
});

const dispatch = ((operation: unknown) =>
  typeof operation === 'function' ? operation(dispatch) : operation) as Dispatch;

let line: Line;
const ok = { status: 200, body: { success: true } };
const refusal = { status: 422, body: { success: false } };

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T06:00:00Z') });
  vi.spyOn(console, 'warn').mockReturnValue();
  const post =
    (write: (body: Record<string, string>) => void) => (_path: Path, _token: unknown, body: unknown) =>
      line.ask(() => {
        if (line.random() < 0.1) return refusal;
        write(body as Record<string, string>);
        // The message is stored, but the response doesn't say so.
        return line.random() < 0.1 ? { status: 502 } : ok;
      });
  vi.spyOn(api, 'post').mockImplementation(post(body => line.store(ME, body.user_message ?? '')));
  vi.spyOn(api, 'postForm').mockImplementation(post(body => line.store(ME, '', body.file)));
  vi.spyOn(api, 'get').mockImplementation(({ text }) =>
    line.ask(() => {
      const [, , , , , limit, skip] = text.split('/').map(Number);
      if (!text.includes('getallchat')) {
        line.tell();
        return ok;
      }
      const page = line.stored.slice(skip, Number(skip) + Number(limit));
      return { status: 200, body: { obj: { messages: page.map(read) } } };
    }),
  );
});
afterEach(() => vi.useRealTimers());

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

const words = ['ok', 'Thanks', 'yes'];
const BEFORE = 10;

/** Both users write a dozen texts and attach three files. This user's first two files have the same name. */
async function play(conversation: Conversation, { seed }: { seed: number }): Promise<string[]> {
  const wrote: string[] = [];
  const write = () => {
    const text = line.pick(words);
    wrote.push(text);
    conversation.send(text);
  };
  const attach = () => {
    const name = wrote.some(own => own.startsWith('note.mp3 1')) ? 'song.mp3' : 'note.mp3';
    const uri = `${name} ${wrote.filter(own => own.includes('.mp3')).length}`;
    wrote.push(uri);
    conversation.send('', { uri, name });
  };
  const acts = [
    ...Array(13).fill(write),
    ...Array(3).fill(attach),
    ...Array(12).fill(() => line.store(OTHER, line.pick(words))),
    ...Array(3).fill(() => line.store(OTHER, '', `theirs.mp3 ${line.stored.length}`)),
  ];
  // In some runs the user writes before the messages are loaded.
  if (seed % 5) await pass(4 * SECOND);
  const cutAt = acts.length - 3 - line.below(8);
  while (acts.length) {
    if (acts.length === cutAt) line.isCut = true;
    acts.splice(line.below(acts.length), 1)[0]();
    if (line.random() < 0.5) line.tell();
    await pass((1 + line.below(4)) * SECOND);
  }
  return wrote;
}

const seeds = Array.from({ length: 40 }, (_, index) => ({ seed: index + 1 }));

test.each(seeds)(
  'no message is lost or duplicated if the connection fails while both users write: seed $seed',
  async how => {
    line = new Line(randomFrom(how.seed * 7919), [-HOUR, 0, HOUR][how.seed % 3] ?? 0);
    while (line.stored.length < BEFORE) {
      line.store(line.pick([ME, OTHER]), line.pick(words));
      await pass((1 + line.below(20)) * SECOND);
    }
    const conversation = new Conversation(ID, ME, dispatch);
    conversation.follow();
    conversation.readNewest();
    const wrote = await play(conversation, how);
    line.isCut = false;
    conversation.readNewest();
    await pass(5 * SECOND);

    const arrived = () =>
      line.stored
        .slice(0, -BEFORE)
        .flatMap(({ author, text, file }) => (author === ME ? text || file || [] : []));
    const shown = () => shownOf(conversation.get().messages);
    const unsent = () =>
      shown().filter((entry): entry is Waiting => 'state' in entry && entry.state !== 'sent');
    const contentOf = ({ file, message }: Entry) => file?.uri ?? message.message;

    /** Plays the user, who waits until nothing is being sent and then looks for the message. */
    const isMissing = async (entry: Waiting) => {
      const isUnderWay = ({ state }: Waiting) => state === 'pending' || state === 'sought';
      while (conversation.get().messages.waiting.some(isUnderWay))
        await new Promise(resolve => setTimeout(resolve, SECOND));
      const count = (contents: string[]) => contents.filter(own => own === contentOf(entry)).length;
      const others = unsent().filter(({ key }) => key !== entry.key);
      const hasArrived = count(arrived()) + count(others.map(contentOf)) >= count(wrote);
      if (hasArrived) conversation.discard(entry);
      return !hasArrived;
    };
    for (let turn = 0; unsent().length && turn < 100; turn += 1) {
      const entry = line.pick(unsent());
      // The question may be about a message that was tried before this one. It was the last to change, and the list may
      // show it already.
      const asked = () =>
        conversation
          .get()
          .messages.waiting.filter(({ state }) => state !== 'sent')
          .reduce((one, other) => (other.since > one.since ? other : one));
      vi.spyOn(notify, 'confirm').mockImplementation(() => isMissing(asked()));
      conversation.retry(entry);
      conversation.retry(entry);
      await pass(line.below(8) * SECOND);
    }
    await pass(5 * SECOND);

    const tell = ({ userId, message, file_name }: Pick<ChatMessage, 'userId' | 'message' | 'file_name'>) =>
      `${userId} ${message || file_name}`;
    const told = shown().map(({ message }) => tell(message));
    expect(told.length).toBeGreaterThanOrEqual(31);
    expect(told).toEqual(line.stored.slice(0, told.length).map(message => tell(written(message))));
    expect(arrived().sort()).toEqual(wrote.sort());
  },
);
