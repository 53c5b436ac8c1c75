import { expect, test } from 'vitest';
import type { Attachment } from '#/device/files';
import { kindOf } from './files';
import {
  addUnsent,
  areEndsKnown,
  type Messages,
  noMessages,
  restoreUnsent,
  setUnsentState,
  shownOf,
  type Waiting,
  withHeard,
  withNewest,
  withoutUnsent,
} from './messageList';
import { readMessage } from './readRecords';
import type { ChatMessage } from './records';
import { isOlder, moment } from './storedMessages';

const ME = 1;
const OTHER = 2;

/** A stored message, from a line like "08:15:30 ok" or "08:15:30 me: ok". */
function storedMessage(line: string): ChatMessage {
  const [, time, author, message] = line.match(/^(\S+) (me: )?(.*)$/) ?? [];
  return readMessage({
    userId: author ? ME : OTHER,
    userName: '',
    chatChannelId: 7,
    message: message ?? '',
    created_at: `2026-03-01 ${time}`,
  });
}

/** The same message as a realtime event, with its time in UTC: two hours earlier. */
const eventMessage = (line: string) => {
  const { created_at, ...message } = storedMessage(line);
  const hour = Number(created_at?.slice(11, 13)) - 2;
  return readMessage({ ...message, time: `2026-03-01T0${hour}${created_at?.slice(13)}.000Z` });
};

const texts = (current: Messages) =>
  shownOf(current)
    .map(({ message }) => message.message)
    .reverse();
const read = (current: Messages, lines: string[], asked = moment()) =>
  withNewest(current, lines.map(storedMessage).reverse(), asked);
const start = (...lines: string[]) => read(noMessages, lines) as Messages;

/** Applies a realtime event. If only the platform's list can tell whether it is new, nothing changes. */
const hear = (current: Messages, line: string) => withHeard(current, eventMessage(line)) ?? current;

function say(current: Messages, text: string, file?: Attachment) {
  const key = moment();
  const message = { ...storedMessage(`08:00:00 me: ${text}`), file_type: file && kindOf(file.name) };
  return { key, held: addUnsent(current, { key, message, file }) };
}

test('reloading adds only new messages, and equal texts appear as often as they were sent', () => {
  let held = start('08:00:01 a', '08:00:02 ok', '08:00:02 ok');
  const keys = shownOf(held).map(({ key }) => key);
  held = read(held, ['08:00:01 a', '08:00:02 ok', '08:00:02 ok', '08:00:02 ok', '08:00:09 b']) as Messages;
  expect(texts(held)).toEqual(['a', 'ok', 'ok', 'ok', 'b']);
  expect(
    shownOf(held)
      .slice(-3)
      .map(({ key }) => key),
  ).toEqual(keys);
});

test('an event adds its message, unless that is already loaded', () => {
  let held = start('08:00:01 a');
  held = hear(held, '08:00:01 a');
  held = hear(held, '08:00:05 ok');
  held = hear(held, '08:00:05 ok');
  expect(texts(held)).toEqual(['a', 'ok', 'ok']);
  expect(texts(read(held, ['08:00:01 a', '08:00:05 ok', '08:00:05 ok']) as Messages)).toEqual([
    'a',
    'ok',
    'ok',
  ]);
});

test('a late event does not add a message that is on an older page', () => {
  expect(texts(hear(start('08:00:05 b', '08:00:09 c'), '08:00:01 a'))).toEqual(['b', 'c']);
});

test('a message that arrives while the newest page is loading appears exactly once', () => {
  const asked = moment();
  const held = hear(hear(start('08:00:01 a'), '08:00:05 b'), '08:00:06 c');
  expect(texts(read(held, ['08:00:01 a', '08:00:05 b'], asked) as Messages)).toEqual(['a', 'b', 'c']);
});

test('an own text appears once at every stage: sent, confirmed and loaded', () => {
  const { key, held } = say(start('08:00:01 a'), 'hello');
  const page = ['08:00:01 a', '08:00:03 me: hello'];
  const sent = setUnsentState(held, key, 'sent');
  const stored = read(sent, page) as Messages;
  // The message may also be loaded before the response, which may then be lost.
  const storedFirst = read(held, page) as Messages;
  const lost = setUnsentState(storedFirst, key, 'unclear');
  const found = read(lost, page) as Messages;
  for (const step of [held, sent, stored, storedFirst, lost, found]) {
    expect(texts(step)).toEqual(['a', 'hello']);
    expect(shownOf(step)[0]?.key).toBe(key);
  }
  expect([...stored.waiting, ...found.waiting]).toEqual([]);
});

test('messages appear once, even if their times are a little out of order', () => {
  const { key, held } = say(start('08:00:01 a', '08:00:05 b'), 'hello');
  const sent = setUnsentState(held, key, 'sent');
  const page = ['08:00:01 a', '08:00:05 b', '08:00:04 me: hello', '08:00:03 c'];
  expect(texts(read(sent, page) as Messages)).toEqual(['a', 'b', 'hello', 'c']);
});

test.each([
  ['a little later', '08:00:09'],
  ['in another time zone', '10:00:05'],
])('an event with a wrong time adds its message only until the next page: %s', (_, time) => {
  const page = ['08:00:01 a', '08:00:05 b'];
  // The event may also come after its message was loaded.
  for (const before of [page.slice(0, 1), page])
    expect(texts(read(hear(start(...before), `${time} b`), page) as Messages)).toEqual(['a', 'b']);
});

test('in a long conversation, new messages are not compared with all old ones', () => {
  let compared = 0;
  const page = Array.from({ length: 5000 }, (_, index) => ({
    ...storedMessage('08:00:00 '),
    time: new Date(Date.UTC(2026, 1, 1) - index * 60_000).toISOString(),
    get message() {
      compared += 1;
      return 'ok';
    },
  }));
  let held = withNewest(noMessages, page, moment()) as Messages;
  for (let minute = 10; minute < 60; minute += 1) {
    held = hear(held, `08:${minute}:00 ok`);
    expect(shownOf(held)).toHaveLength(5000 + held.waiting.length);
  }
  expect(held.waiting).toHaveLength(50);
  expect(compared).toBeLessThan(5000);
});

test('older messages with the same text as new ones stay when the first page is loaded', () => {
  const asked = moment();
  const { key, held } = say(noMessages, 'Thanks');
  const read = withNewest(
    held,
    ['07:00:00 me: Thanks', '06:00:00 Thanks'].map(storedMessage),
    asked,
  ) as Messages;
  expect(texts(read)).toEqual(['Thanks', 'Thanks', 'Thanks']);
  expect(texts(setUnsentState(read, key, 'failed'))).toHaveLength(3);
});

const note = { uri: 'blob:1', name: 'note.mp3' };
const view = { uri: 'blob:2', name: 'view.png' };
const road = { uri: 'blob:3', name: 'road.png' };

/**
 * The columns: the messages whose responses were lost, what the platform has stored besides "08:00:01 ok" and
 * "08:00:01 me: ok", and the states of the messages that remain unsent.
 */
test.each<[string, (string | Attachment)[], string[], Waiting['state'][]]>([
  ['a text that arrived', ['ok'], ['08:00:03 me: ok'], []],
  ['a text that did not arrive', ['ok'], [], ['failed']],
  ['an equal text by the other user', ['ok'], ['08:00:03 ok'], ['failed']],
  ['one of two equal texts arrived', ['ok', 'ok'], ['08:00:03 me: ok'], ['failed']],
  [
    'one of two files of the same type arrived',
    [view, road],
    ['08:00:03 me: a/1.png'],
    ['unclear', 'unclear'],
  ],
  ['a file that the platform has renamed', [view], ['08:00:03 me: a/1.png'], []],
  [
    'one of two files with the same name arrived',
    [note, note],
    ['08:00:03 me: a/note.mp3'],
    ['unclear', 'unclear'],
  ],
  [
    'both files with the same name arrived',
    [note, note],
    ['08:00:03 me: a/note.mp3', '08:00:04 me: b/note.mp3'],
    [],
  ],
  ['only a file of another type arrived', [note], ['08:00:03 me: a/road.png'], ['failed']],
])('after lost responses, the loaded messages show what has arrived: %s', (_, lost, arrived, left) => {
  const before = ['08:00:01 ok', '08:00:01 me: ok'];
  let held = start(...before);
  for (const own of lost) {
    const sent = typeof own === 'string' ? say(held, own) : say(held, '', own);
    held = setUnsentState(sent.held, sent.key, 'unclear');
  }
  const page = [...before, ...arrived].map(line => {
    const message = storedMessage(line);
    const isFile = message.message.includes('/');
    return isFile
      ? { ...message, message: '', file_name: message.message, file_type: kindOf(message.message) }
      : message;
  });
  const { waiting } = withNewest(held, page.reverse(), moment()) as Messages;
  expect(waiting.map(({ state }) => state)).toEqual(left);
});

test('a text from before a restart that may be on an older page is neither sent nor failed', () => {
  const restored = (current: Messages, second: string) =>
    restoreUnsent(current, storedMessage('08:00:00 me: ok'), {
      listEnd: { time: Date.parse(`2026-03-01T06:00:${second}Z`), count: 1 },
    });
  const held = read(restored(restored(noMessages, '01'), '10'), [
    '08:00:05 b',
    '08:00:10 c',
    '08:00:12 me: ok',
  ]) as Messages;
  expect(held.waiting.map(({ state }) => state)).toEqual(['unclear']);
  expect(texts(held)).toEqual(['b', 'c', 'ok', 'ok']);
});

test('a new text appears once, even if an equal one is on an older page and another one was lost', () => {
  let held = start();
  for (const state of ['sent', 'unclear'] as const) {
    const own = say(held, 'ok');
    held = setUnsentState(own.held, own.key, state);
  }
  held = read(held, ['08:10:00 a']) as Messages;
  const own = say(held, 'ok');
  held = read(setUnsentState(own.held, own.key, 'sent'), ['08:10:00 a', '08:20:00 me: ok']) as Messages;
  expect(texts(held)).toEqual(['a', 'ok', 'ok']);
  expect(texts(withoutUnsent(held, held.waiting[0]?.key ?? 0))).toEqual(['a', 'ok']);
});

test.each<[string, typeof withoutUnsent, string[]]>([
  ['was removed', withoutUnsent, ['3']],
  [
    'was sent twice',
    (current, key) => {
      const own = current.waiting.find(own => own.key === key) as Waiting;
      return setUnsentState(addUnsent(current, own), key, 'sent');
    },
    ['5', '3'],
  ],
])('a lost voice note is not mistaken for an earlier one that %s', (_, change, arrived) => {
  const first = say(start('08:00:01 a'), '', note);
  const second = say(setUnsentState(first.held, first.key, 'unclear'), '', { ...note, uri: 'blob:4' });
  const held = setUnsentState(change(second.held, first.key), second.key, 'unclear');
  const page = arrived.map(time => ({
    ...storedMessage(`08:00:0${time} me: `),
    file_type: kindOf(note.name),
    file_name: 'a/note.mp3',
  }));
  const { waiting } = withNewest(held, [...page, storedMessage('08:00:01 a')], moment()) as Messages;
  expect(waiting).toMatchObject([{ key: second.key, state: 'unclear' }]);
});

test('a refused text stays in the list next to an equal one sent from another window', () => {
  const { key, held } = say(start('08:00:01 a'), 'ok');
  const both = read(held, ['08:00:01 a', '08:00:03 me: ok']) as Messages;
  expect(texts(both)).toEqual(['a', 'ok']);
  expect(texts(setUnsentState(both, key, 'failed'))).toEqual(['a', 'ok', 'ok']);
});

test('messages from events are sorted by time', () => {
  const { key, held } = say(start('08:00:01 a'), 'b');
  const answered = hear(setUnsentState(held, key, 'sent'), '08:00:09 d');
  expect(texts(hear(answered, '08:00:06 c'))).toEqual(['a', 'b', 'c', 'd']);
});

test('a photo that is being sent stays below the messages that come meanwhile', () => {
  const { key, held } = say(start('08:00:01 a'), '', view);
  const answered = hear(held, '08:00:05 b');
  for (const step of [answered, setUnsentState(answered, key, 'sent')])
    expect(texts(step)).toEqual(['a', 'b', '']);
});

test('a lost photo that has arrived is not mistaken for the next one, which is being sent', () => {
  const lost = say(start('08:00:01 a'), '', view);
  const { held } = say(setUnsentState(lost.held, lost.key, 'unclear'), '', road);
  const arrived = { ...storedMessage('08:00:03 me: '), file_type: kindOf(view.name), file_name: 'a/1.png' };
  const page = [arrived, storedMessage('08:00:01 a')];
  const shown = shownOf(withNewest(held, page, moment()) as Messages);
  expect(shown.map(({ file, message }) => file ?? message)).toEqual([road, ...page]);
});

test('a sent text stays while the platform only lists the one before it', () => {
  const first = say(start('08:00:01 a'), 'one');
  const second = say(setUnsentState(first.held, first.key, 'sent'), 'two');
  const sent = setUnsentState(second.held, second.key, 'sent');
  expect(texts(read(sent, ['08:00:01 a', '08:00:03 me: one']) as Messages)).toEqual(['a', 'one', 'two']);
});

test('a text that only the user can judge causes no requests when others are sent', () => {
  const restored = restoreUnsent(start('08:00:01 a'), storedMessage('08:00:00 me: b'), {});
  const { key, held } = say(restored, 'c');
  expect(areEndsKnown(setUnsentState(held, key, 'sent'))).toBe(true);
});

test.each([
  ['in a new conversation', []],
  ['after equal texts', ['08:00:01 me: hello', '08:00:01 fine', '08:00:02 yes']],
])('confirmed and received messages stay until a loaded page contains them: %s', (_, before) => {
  const { key, held } = say(start(...before), 'hello');
  const told = hear(setUnsentState(held, key, 'sent'), '08:00:09 fine');
  const all = [...before.map(line => storedMessage(line).message), 'hello', 'fine'];
  const again = read(told, before) as Messages;
  expect(texts(again)).toEqual(all);
  const listed = read(again, [...before, '08:00:05 me: hello', '08:00:09 fine']) as Messages;
  expect(texts(listed)).toEqual(all);
  expect(listed.waiting).toEqual([]);
});

test('a file that the platform gives another type appears once after loading', () => {
  const { key, held } = say(start('08:00:01 a'), '', note);
  const file = {
    ...storedMessage('08:00:05 me: '),
    file_type: 'FILE',
    file_name: 'a/note.mp3',
  } as ChatMessage;
  const sent = setUnsentState(held, key, 'sent');
  expect(shownOf(withNewest(sent, [file, storedMessage('08:00:01 a')], moment()) as Messages)).toHaveLength(
    2,
  );
});

test('texts stay in the order in which they were written, even if a later one is confirmed first', () => {
  const first = say(noMessages, 'one');
  const second = say(first.held, 'two');
  let held = setUnsentState(second.held, second.key, 'sent');
  expect(texts(held)).toEqual(['one', 'two']);
  held = setUnsentState(held, first.key, 'failed');
  expect(texts(held)).toEqual(['two', 'one']);
});

test('a page that leaves a gap is rejected, and a longer one closes the gap', () => {
  const held = start('08:00:01 a', '08:00:02 b');
  expect(read(held, ['08:00:04 d', '08:00:05 e'])).toBeUndefined();
  const page = ['08:00:01 a', '08:00:02 b', '08:00:03 c', '08:00:04 d', '08:00:05 e'];
  expect(texts(read(held, page) as Messages)).toEqual(['a', 'b', 'c', 'd', 'e']);
});

test.each([
  ['only has older messages', '08:00:01 ok', true],
  ['repeats the last message', '08:00:02 ok', false],
  ['starts with a newer message', '08:00:04 ok', false],
])('an older page shows whether messages have arrived since it was requested: it %s', (_, line, isSo) => {
  expect(isOlder(start('08:00:02 ok', '08:00:03 b').stored, [line, '08:00:00 a'].map(storedMessage))).toBe(
    isSo,
  );
});
