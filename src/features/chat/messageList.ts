import { sameId } from '#/core/platform/read';
import type { ChatMessage } from './records';
import { type Entry, entryOf, isAlike, moment, type Stored, withNewestPage } from './storedMessages';

/**
 * The messages of a conversation. They have no id, so the platform's list decides which messages there are. `waiting`
 * holds those that the list may lack, until a page that was requested later shows what has become of them.
 */
export interface Messages {
  stored: Stored;
  /** Messages that were written here or received as events, the newest first. */
  waiting: Waiting[];
  /** False until the platform has listed its messages for the first time. */
  isLoaded: boolean;
}

/**
 * What leads to each state of a waiting message, and what ends it. Whenever the newest page has loaded, `settle` looks
 * for the message there.
 *
 * | State     | What leads to it                               | What ends it                                     |
 * | --------- | ---------------------------------------------- | ------------------------------------------------ |
 * | `pending` | The user sends it.                             | The request ends: `sent`, `failed` or `unclear`. |
 * | `sent`    | It is confirmed, or received as an event.      | A page has it, or may have it.                   |
 * | `failed`  | It can't be sent, or a page lacks it.          | The user sends it again or removes it.           |
 * | `unclear` | No usable response came, or the app restarted. | A page has it or lacks it, or the user acts.     |
 * | `sought`  | The user sends an unclear one again.           | A page has it or lacks it. Else it is `unclear`. |
 * | `removed` | An unclear file is removed or sent again.      | The next page. Until then it is hidden.          |
 */
type State = 'pending' | 'sent' | 'failed' | 'unclear' | 'sought' | 'removed';

export interface Waiting extends Entry {
  state: State;
  /** When it came as an event, or when its last request ended, as a number from `moment`. */
  since: number;
  /** Where the platform's list ended when it was written. Undefined if that isn't known. */
  listEnd?: ListEnd;
}

/** The newest message of the platform's list at some time. It is identified in a way that survives a restart. */
export interface ListEnd {
  /** Its time in milliseconds; 0 if the list was empty. */
  time: number;
  /** How many messages with this time there were. */
  count: number;
}

export const noMessages: Messages = { stored: [], waiting: [], isLoaded: false };

/** After an absence, the list may start again with this many messages. */
export const PAGE_SIZE = 20;

/** In milliseconds: the time of a message may differ by this much between its event and the stored message. */
const SKEW = 2000;

/** Whether it came as an event. Messages that were written here have no time until the platform lists them. */
const isReceived = ({ time }: Waiting) => !Number.isNaN(time);

const hasLostResponse = ({ state }: Waiting) => ['unclear', 'sought', 'removed'].includes(state);

/** Whether the platform's message may be this one, or may be mistaken for it. The platform may rename files. */
const isEqual = ({ message, file }: Entry, { message: other }: Entry) =>
  file
    ? sameId(message.userId, other.userId) && message.file_type === other.file_type
    : isAlike(message, other);

function endOf({ stored, isLoaded }: Messages): ListEnd | undefined {
  const time = stored[0]?.time ?? 0;
  const isKnown = isLoaded && !Number.isNaN(time);
  return isKnown ? { time, count: stored.filter(listed => listed.time === time).length } : undefined;
}

const wasEmpty = ({ time }: ListEnd) => !time;

/** False if the platform's list was empty or not loaded when one of the sent messages was written. */
export const areEndsKnown = ({ waiting }: Messages): boolean =>
  waiting.every(({ state, listEnd }) => state !== 'sent' || (listEnd && !wasEmpty(listEnd)));

/** The messages that the platform has got since this one was written. Undefined if some of them may not be loaded. */
function newerThan({ listEnd }: Waiting, stored: Stored): Stored | undefined {
  if (!listEnd) return;
  if (wasEmpty(listEnd)) return stored.length < PAGE_SIZE ? stored : undefined;
  // Newer messages may have the same time, so count from the oldest.
  const end = stored.filter(({ time }) => time === listEnd.time).at(-listEnd.count);
  return end && stored.slice(0, stored.indexOf(end));
}

/**
 * Finds the waiting messages in the platform's list. Equal ones are interchangeable, so those that have certainly
 * arrived come first, and those that are still being sent come last.
 */
function findStored({ stored, waiting }: Messages): Map<Waiting, Entry> {
  const found = new Map<Waiting, Entry>();
  const taken = new Set<Entry>();
  for (const state of ['sent', 'sought', 'unclear', 'removed', 'pending'])
    for (const entry of waiting.filter(other => other.state === state).reverse()) {
      const listed = newerThan(entry, stored)?.findLast(other => !taken.has(other) && isEqual(entry, other));
      if (!listed) continue;
      found.set(entry, listed);
      taken.add(listed);
    }
  return found;
}

/** Gives the stored messages the keys of those that they were found for. */
function withKeys(stored: Stored, found: Map<Waiting, Entry>): Stored {
  const keys = new Map([...found].map(([{ key }, listed]) => [listed, key]));
  return stored.map(listed => {
    const key = keys.get(listed);
    return key ? { ...listed, key } : listed;
  });
}

/** All messages to show, the newest first. Each appears only once. */
export function shownOf(current: Messages): (Entry | Waiting)[] {
  const found = findStored(current);
  const waiting = current.waiting.filter(entry => !found.has(entry) && entry.state !== 'removed');
  const isOnWay = ({ state }: Waiting) => state === 'pending' || state === 'sent';
  return [
    ...waiting.filter(entry => !isOnWay(entry)),
    ...waiting.filter(isOnWay),
    ...withKeys(current.stored, found),
  ];
}

/** Whether the platform's list may have a message that came during the last request. Only a later page can tell then. */
export function isUnsure(current: Messages): boolean {
  const found = findStored(current);
  const mayBeListed = (entry: Waiting) => found.has(entry) || !newerThan(entry, current.stored);
  return current.waiting.some(entry => isReceived(entry) && mayBeListed(entry));
}

/** Whether an equal message was confirmed that the platform's list may lack. After a restart nobody knows of it. */
export const hasConfirmedEqual = ({ waiting }: Messages, own: Waiting): boolean =>
  waiting.some(other => other.state === 'sent' && isEqual(own, other));

/** Adds a realtime event. Returns undefined if it may be in the list already: then only a new page can tell. */
export function withHeard(current: Messages, message: ChatMessage): Messages | undefined {
  const entry = entryOf(message);
  const { waiting, stored, isLoaded } = current;
  // The list has no gaps. If it has a later message, it has this one too, perhaps on an older page.
  const isLater = (listed: Entry) => listed.time > entry.time + SKEW;
  const mayBeIt = (listed: Entry) => !(listed.time < entry.time - SKEW) && isAlike(listed.message, message);
  if (!isLoaded || Number.isNaN(entry.time) || stored.some(isLater) || stored.some(mayBeIt)) return;
  // What is still being sent will be stored after it.
  const isAfter = ({ state, time }: Waiting) => state === 'pending' || time > entry.time;
  const place = waiting.findIndex(other => !isAfter(other));
  const heard: Waiting = { ...entry, state: 'sent', since: moment(), listEnd: endOf(current) };
  return { ...current, waiting: waiting.toSpliced(place < 0 ? waiting.length : place, 0, heard) };
}

/** Removes a message that wasn't sent. A lost file may have arrived, and could be mistaken for the next one. */
export function withoutUnsent(current: Messages, key: number): Messages {
  const removed = (own: Waiting): Waiting[] =>
    own.file && hasLostResponse(own) ? [{ ...own, key: moment(), state: 'removed' }] : [];
  return { ...current, waiting: current.waiting.flatMap(own => (own.key === key ? removed(own) : own)) };
}

/** Adds a message that the user sends. One that is sent again counts as written at this moment. */
export function addUnsent(current: Messages, { key, message, file }: Omit<Entry, 'time'>): Messages {
  const written = { key, message, file, time: Number.NaN };
  const own: Waiting = { ...written, state: 'pending', since: moment(), listEnd: endOf(current) };
  return { ...current, waiting: [own, ...withoutUnsent(current, key).waiting] };
}

/** Adds a text from before a restart. */
export function restoreUnsent(
  current: Messages,
  message: ChatMessage,
  { listEnd, isFailed }: { listEnd?: ListEnd; isFailed?: boolean },
): Messages {
  const state = isFailed ? 'failed' : 'unclear';
  const own: Waiting = { key: moment(), message, time: Number.NaN, since: 0, listEnd, state };
  return { ...current, waiting: [...current.waiting, own] };
}

export const setUnsentState = (current: Messages, key: number, state: State): Messages => ({
  ...current,
  waiting: current.waiting.map(own => (own.key === key ? { ...own, state, since: moment() } : own)),
});

/**
 * Applies the newest page, which was requested at `asked`. Returns undefined if messages between the page and
 * `stored` are missing: then more pages are needed.
 */
export function withNewest(current: Messages, page: ChatMessage[], asked: number): Messages | undefined {
  const stored = withNewestPage(current.stored, page);
  return stored && settle({ ...current, stored, isLoaded: true }, asked);
}

type Verdict = 'it is listed' | 'it is missing' | 'only the user can tell' | 'only a later page can tell';

/** Decides what has become of the waiting messages, after a page that was requested at `asked`. */
function settle(current: Messages, asked: number): Messages {
  const { stored, waiting } = current;
  const found = findStored(current);
  const taken = new Set(found.values());
  /** Whether the page is new enough to contain it. */
  const isPageNewer = ({ state, since }: Waiting) => state !== 'pending' && since < asked;

  /** Whether the list has a message that has certainly arrived. If it is unknown where to look, it counts as listed. */
  const isListed = (sent: Waiting, newer?: Stored) => {
    const isByAuthor = (listed: Entry) => sameId(listed.message.userId, sent.message.userId);
    // The platform may have changed its text. But if its author has no other new message, the list isn't up to date.
    const mayBeIt = (listed: Entry) => isEqual(sent, listed) || (!taken.has(listed) && isByAuthor(listed));
    // An event may come late and with a wrong time. Then its author's last message in the list may be this one.
    const last = isReceived(sent) && stored.find(isByAuthor);
    return !newer || newer.some(mayBeIt) || (last && !taken.has(last) && isEqual(sent, last));
  };

  const verdictOn = (entry: Waiting): Verdict => {
    // Equal messages are judged together, because each of them may be the one in the list.
    const equals = waiting.filter(other => other.state !== 'failed' && isEqual(entry, other));
    if (!equals.every(isPageNewer)) return 'only a later page can tell';
    // If it is unknown where the list ended for a confirmed one, it could be mistaken for one with a lost response.
    const isClear = equals.every(other => hasLostResponse(other) || newerThan(other, stored));
    const newer = isClear ? newerThan(entry, stored) : undefined;
    if (entry.state === 'sent') return isListed(entry, newer) ? 'it is listed' : 'only a later page can tell';
    if (!newer) return 'only the user can tell';
    const lost = entry.file ? equals.filter(hasLostResponse) : [entry];
    if (lost.every(other => found.has(other))) return 'it is listed';
    // It is unclear which of several files have arrived.
    return lost.some(other => found.has(other)) ? 'only the user can tell' : 'it is missing';
  };

  const left = waiting.flatMap((entry): Waiting[] => {
    const verdict = verdictOn(entry);
    if (entry.state === 'failed' || verdict === 'only a later page can tell') return [entry];
    if (entry.state === 'removed' || verdict === 'it is listed') return [];
    return [verdict === 'it is missing' ? { ...entry, state: 'failed' } : { ...entry, listEnd: undefined }];
  });
  const gone = new Map([...found].filter(([{ key }]) => !left.some(entry => entry.key === key)));
  return { ...current, waiting: left, stored: withKeys(stored, gone) };
}
