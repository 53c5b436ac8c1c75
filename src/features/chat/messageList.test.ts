import { expect, test } from 'vitest';
import type { Attachment } from '#/device/files';
import { kindOf } from './files';
import {
  addUnsent,
  applyEvent,
  joined,
  type Messages,
  moment,
  noMessages,
  restoreUnsent,
  setUnsentState,
  shownOf,
  type Unsent,
  withNewest,
  withOlder,
} from './messageList';
import { readMessage } from './readRecords';
import type { ChatMessage } from './records';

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
  held = applyEvent(held, eventMessage('08:00:01 a'));
  held = applyEvent(held, eventMessage('08:00:05 ok'));
  held = applyEvent(held, eventMessage('08:00:05 ok'));
  expect(texts(held)).toEqual(['a', 'ok', 'ok']);
  expect(texts(read(held, ['08:00:01 a', '08:00:05 ok', '08:00:05 ok']) as Messages)).toEqual([
    'a',
    'ok',
    'ok',
  ]);
});

test('a message that arrives while the newest page is loading appears exactly once', () => {
  const asked = moment();
  const held = applyEvent(
    applyEvent(start('08:00:01 a'), eventMessage('08:00:05 b')),
    eventMessage('08:00:06 c'),
  );
  expect(texts(read(held, ['08:00:01 a', '08:00:05 b'], asked) as Messages)).toEqual(['a', 'b', 'c']);
});

test('an own text appears once at every stage: sent, confirmed, received as an event and loaded', () => {
  const { key, held } = say(start('08:00:01 a'), 'hello');
  const sent = setUnsentState(held, key, 'sent');
  const told = applyEvent(sent, eventMessage('08:00:03 me: hello'));
  const stored = read(told, ['08:00:01 a', '08:00:03 me: hello']) as Messages;
  // The event may also arrive before the response, or after the message was loaded.
  const toldFirst = setUnsentState(applyEvent(held, eventMessage('08:00:03 me: hello')), key, 'unclear');
  const toldLast = applyEvent(
    read(sent, ['08:00:01 a', '08:00:03 me: hello']) as Messages,
    eventMessage('08:00:03 me: hello'),
  );
  for (const step of [held, sent, told, stored, toldFirst, toldLast]) {
    expect(texts(step)).toEqual(['a', 'hello']);
    expect(shownOf(step)[0]?.key).toBe(key);
  }
  expect(stored.unsent).toEqual([]);
  expect(toldFirst.unsent).toEqual([]);
});

test('older messages with the same text as new ones stay when the first page is loaded', () => {
  const asked = moment();
  const { key, held } = say(applyEvent(noMessages, eventMessage('08:00:05 Thanks')), 'Thanks');
  const read = withNewest(
    held,
    ['07:00:00 me: Thanks', '06:00:00 Thanks'].map(storedMessage),
    asked,
  ) as Messages;
  expect(texts(read)).toEqual(['Thanks', 'Thanks', 'Thanks', 'Thanks']);
  expect(texts(setUnsentState(read, key, 'failed'))).toHaveLength(4);
});

const note = { uri: 'blob:1', name: 'note.mp3' };
const view = { uri: 'blob:2', name: 'view.png' };
const road = { uri: 'blob:3', name: 'road.png' };

/**
 * The columns: the messages whose responses were lost, what the platform has stored besides "08:00:01 ok" and
 * "08:00:01 me: ok", and the states of the messages that remain unsent.
 */
test.each<[string, (string | Attachment)[], string[], Unsent['state'][]]>([
  ['a text that arrived', ['ok'], ['08:00:03 me: ok'], []],
  ['a text that did not arrive', ['ok'], [], ['failed']],
  ['an equal text by the other user', ['ok'], ['08:00:03 ok'], ['failed']],
  ['one of two equal texts arrived', ['ok', 'ok'], ['08:00:03 me: ok'], ['failed']],
  ['a file that arrived with its name', [view, road], ['08:00:03 me: a/road.png'], ['failed']],
  ['a file that the platform has renamed', [view], ['08:00:03 me: a/1.png'], []],
  [
    'one of two files with the same name arrived',
    [note, note],
    ['08:00:03 me: a/note.mp3'],
    ['doubtful', 'doubtful'],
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
  const { unsent } = withNewest(held, page.reverse(), moment()) as Messages;
  expect(unsent.map(({ state }) => state)).toEqual(left);
});

test('a text from before a restart is recognised on an older page', () => {
  const timeOfA = Date.parse('2026-03-01T06:00:01Z');
  const newest = ['08:00:20 b', '08:00:30 c'];
  let held = restoreUnsent(noMessages, storedMessage('08:00:03 me: hello'), timeOfA);
  held = read(held, newest) as Messages;
  expect(held.unsent).toMatchObject([{ state: 'unclear' }]);
  held = withOlder(held, ['08:00:03 me: hello', '08:00:01 a'].map(storedMessage), 0);
  held = read(held, newest) as Messages;
  expect(held.unsent).toEqual([]);
  expect(texts(held)).toEqual(['a', 'hello', 'b', 'c']);
});

test('a refused text stays in the list next to an equal one sent from another window', () => {
  const { key, held } = say(start('08:00:01 a'), 'ok');
  const both = applyEvent(held, eventMessage('08:00:03 me: ok'));
  expect(texts(both)).toEqual(['a', 'ok']);
  expect(texts(setUnsentState(both, key, 'failed'))).toEqual(['a', 'ok', 'ok']);
});

test('messages from events are sorted by time', () => {
  const { key, held } = say(start('08:00:01 a'), 'b');
  const answered = applyEvent(setUnsentState(held, key, 'sent'), eventMessage('08:00:09 c'));
  expect(texts(applyEvent(answered, eventMessage('08:00:04 me: b')))).toEqual(['a', 'b', 'c']);
});

test.each([
  ['in a new conversation', []],
  ['after an equal text', ['08:00:01 me: hello', '08:00:02 yes']],
])('confirmed and received messages stay until a loaded page contains them: %s', (_, before) => {
  const { key, held } = say(start(...before), 'hello');
  const told = applyEvent(setUnsentState(held, key, 'sent'), eventMessage('08:00:09 fine'));
  const all = [...before.map(line => storedMessage(line).message), 'hello', 'fine'];
  const again = read(told, before) as Messages;
  expect(texts(again)).toEqual(all);
  const listed = read(again, [...before, '08:00:05 me: hello', '08:00:09 fine']) as Messages;
  expect(texts(listed)).toEqual(all);
  expect(listed.live).toEqual([]);
});

test('a file that the platform gives another type appears once after loading', () => {
  const { key, held } = say(start('08:00:01 a'), '', note);
  const file = {
    ...storedMessage('08:00:05 me: '),
    file_type: 'FILE',
    file_name: 'a/note.mp3',
  } as ChatMessage;
  const told = applyEvent(setUnsentState(held, key, 'sent'), { ...file, time: '2026-03-01T06:00:05Z' });
  expect(shownOf(withNewest(told, [file, storedMessage('08:00:01 a')], moment()) as Messages)).toHaveLength(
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

test('a page that leaves a gap is rejected, and a second page closes the gap', () => {
  const held = start('08:00:01 a', '08:00:02 b');
  expect(read(held, ['08:00:04 d', '08:00:05 e'])).toBeUndefined();
  const older = ['08:00:04 d', '08:00:03 c', '08:00:02 b', '08:00:01 a'].map(storedMessage);
  const page = joined(['08:00:05 e', '08:00:04 d'].map(storedMessage), older);
  expect(texts(withNewest(held, page, moment()) as Messages)).toEqual(['a', 'b', 'c', 'd', 'e']);
});

test('an older page can only repeat as many messages as have arrived since', () => {
  const held = start('08:00:02 ok', '08:00:03 b');
  const page = ['08:00:02 ok', '08:00:01 a'].map(storedMessage);
  expect(texts(withOlder(held, page, 1))).toEqual(['a', 'ok', 'b']);
  expect(texts(withOlder(held, page, 0))).toEqual(['a', 'ok', 'ok', 'b']);
});
