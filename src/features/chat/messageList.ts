import { serverTime } from '#/core/formats/serverTime';
import { sameId } from '#/core/platform/read';
import type { Attachment } from '#/device/files';
import { shownName } from './files';
import type { ChatMessage, ChatVoucher } from './records';

/**
 * The messages of a conversation. `stored` is what the platform has listed: complete and in order. The other
 * lists only hold what `stored` may not contain yet.
 *
 * Messages have no id, and people write the same text twice. So equal messages are counted: `from` says where
 * the platform's list ended when a message was written, and how many equal messages it had there. The next
 * equal ones are that message and those that were written at about the same time. Times are only compared
 * with other times of the platform, never with the device's.
 */
export interface Messages {
  /** The user's messages that the platform hasn't confirmed. Each list starts with the newest message. */
  unsent: Unsent[];
  /** Messages that were confirmed or came as realtime events. */
  live: Waiting[];
  stored: Entry[];
  /** False until the platform has listed its messages for the first time. */
  isLoaded: boolean;
}

export interface Entry {
  /** Stays the same when the message moves to another list. */
  key: number;
  message: ChatMessage;
  /** The platform's time in milliseconds; NaN if it is unknown. */
  time: number;
  /** The local copy of the file, shown until the platform can deliver it. */
  file?: Attachment;
}

/** A message that `stored` may not contain yet. */
interface Waiting extends Entry {
  /** When it came as an event, or when its last request ended, as a number from `moment`. */
  since: number;
  /** Undefined if it isn't known, for example because the platform's messages weren't loaded yet. */
  from?: Place;
  /**
   * It was removed, or it belongs to an older page that isn't loaded. It only stays for the comparison with equal
   * messages, and isn't shown.
   */
  isHidden?: boolean;
}

/** A place in the platform's list of messages. */
export interface Place {
  /** The platform's time of the newest message in milliseconds; 0 if there was none. */
  time: number;
  /** How many equal messages with this time were already there. */
  count: number;
}

export interface Unsent extends Waiting {
  state: /** Being sent. */
    | 'pending'
    /** Confirmed, but it waits for messages that were written before it. */
    | 'sent'
    /** The platform doesn't have it. */
    | 'failed'
    /** The response was lost, so the message may have arrived. */
    | 'unclear'
    /** The stored messages are being loaded to look for it. */
    | 'sought';
}

export const noMessages: Messages = { unsent: [], live: [], stored: [], isLoaded: false };

let last = 0;

/** Returns a higher number at each call, which tells the order of events. */
export const moment = (): number => ++last;

/**
 * In milliseconds: the time of a message may differ by this much between its event and the stored message, and
 * it may be earlier than that of the message before it.
 */
const SKEW = 2000;

const entryOf = (message: ChatMessage): Entry => ({
  key: moment(),
  message,
  time: message.time ? serverTime(message.time).valueOf() : Number.NaN,
});

/** The voucher in a message, if it has one. */
export function voucherOf({ file_type, type, voucher, grab_voucher }: ChatMessage): ChatVoucher | undefined {
  const carried = { VOUCHER: voucher, GRAB_VOUCHER: grab_voucher }[type ?? ''];
  return (!file_type && carried) || undefined;
}

const isAlike = (one: ChatMessage, other: ChatMessage) =>
  sameId(one.userId, other.userId) &&
  one.message.trim() === other.message.trim() &&
  (one.file_name || '') === (other.file_name || '') &&
  voucherOf(one)?.id === voucherOf(other)?.id;

/** Whether two stored messages are the same. */
const isSame = (one: ChatMessage, other: ChatMessage) => one.time === other.time && isAlike(one, other);

/** Whether the second message may be the first one. The platform may change the names of files. */
const isEqual = ({ message, file }: Entry, { message: other }: Entry) =>
  file
    ? sameId(message.userId, other.userId) && message.file_type === other.file_type
    : isAlike(message, other);

const isNamed = ({ message }: Entry, { file }: Entry) => {
  const name = shownName(message.file_name ?? '');
  return file !== undefined && (name === file.name || name === file.name.replace(/\.\w+$/, ''));
};

/** The equal messages that the platform has got since the given one was written. */
function equalsSince({ stored }: Messages, own: Waiting): Entry[] {
  const { time, count } = own.from ?? { time: 0, count: 0 };
  // Don't compare all messages of a long conversation. Some may be a little out of order.
  const end = stored.findIndex(read => read.time < time - 30 * SKEW);
  const equals = stored
    .slice(0, end < 0 ? stored.length : end)
    .filter(read => !(read.time < time - SKEW) && isEqual(own, read));
  // The messages that were already there may be on an older page that isn't loaded.
  const known = Math.min(count, equals.filter(read => !(read.time > time)).length);
  return equals.slice(0, equals.length - known);
}

/** Where the platform's list ends, for a message that is written now. */
function placeOf(current: Messages, own: Entry): Place | undefined {
  const waiting = [...current.live, ...current.unsent.filter(({ state }) => state !== 'failed')];
  const equal = waiting.find(other => isEqual(own, other));
  if (!current.isLoaded || (equal && !equal.from)) return equal?.from;
  const time = Math.max(0, ...current.stored.slice(0, 20).map(read => read.time || 0));
  return { time, count: equalsSince(current, { ...own, since: 0, from: { time, count: 0 } }).length };
}

/** The response was lost, so only the stored messages can show whether the message has arrived. */
const isLost = (own: Waiting) => 'state' in own && (own.state === 'unclear' || own.state === 'sought');

const stageOf = (own: Waiting | Unsent) => ('state' in own ? own.state : own.isHidden ? 'hidden' : 'live');

/**
 * The order in which messages are matched with stored ones. A hidden one is on an older page, so a new equal one is
 * rather another message. Those with a lost response come last.
 */
const byCertainty = ['live', 'sent', 'pending', 'hidden', 'sought', 'unclear'];

/**
 * Finds the messages that are already in `stored`. Equal texts are interchangeable. If it is unclear which of
 * several lost files have arrived, they match only once all have.
 */
function arrivalsOf(current: Messages): Map<Waiting, Entry> {
  const arrivals = new Map<Waiting, Entry>();
  const waiting = [...current.unsent, ...current.live].filter(({ from }) => from).reverse();
  let open = byCertainty.flatMap(stage => waiting.filter(own => stageOf(own) === stage));
  const found = new Set<Entry>();
  for (const own of open) {
    const possibleFor = (other: Waiting) =>
      equalsSince(current, other).filter(
        read => !found.has(read) && (isNamed(read, other) || !open.some(rival => isNamed(read, rival))),
      );
    const possible = possibleFor(own);
    const oldest = possible.at(-1);
    if (!oldest) continue;
    const isRival = (other: Waiting) => possibleFor(other).some(read => possible.includes(read));
    if (own.file && isLost(own) && open.filter(isRival).length > possible.length) continue;
    arrivals.set(own, oldest);
    found.add(oldest);
    open = open.filter(other => other !== own);
  }
  return arrivals;
}

/** Gives the stored messages the keys of those that they were matched with. */
function withKeys(stored: Entry[], arrivals: Map<Waiting, Entry>): Entry[] {
  const keys = new Map([...arrivals].map(([{ key }, read]) => [read, key]));
  return stored.map(read => {
    const key = keys.get(read);
    return key ? { ...read, key } : read;
  });
}

/** All messages to show, newest first. Each appears only once. */
export function shownOf(current: Messages): Entry[] {
  const arrivals = arrivalsOf(current);
  const live = current.live.filter(({ isHidden }) => !isHidden);
  const waiting = [...current.unsent, ...live].filter(entry => !arrivals.has(entry));
  return [...waiting, ...withKeys(current.stored, arrivals)];
}

/**
 * Whether a message that came as an event isn't shown, because `stored` has an equal one. If it came during the
 * request, it may be another one: then only a later page can tell.
 */
export function isUnsure(current: Messages): boolean {
  const arrivals = arrivalsOf(current);
  return current.live.some(entry => !Number.isNaN(entry.time) && arrivals.has(entry));
}

/** Moves confirmed messages to `live` in the order in which they were written. */
function moveConfirmed(current: Messages): Messages {
  const { unsent, live } = current;
  const oldestPending = unsent.findLastIndex(({ state }) => state === 'pending');
  const isDone = ({ state }: Unsent, index: number) => state === 'sent' && index > oldestPending;
  const done = unsent.filter(isDone).map(({ state, ...own }): Waiting => own);
  return { ...current, unsent: unsent.filter((own, index) => !isDone(own, index)), live: [...done, ...live] };
}

/**
 * Adds a message that came as a realtime event. Returns undefined if it may be in one of the lists already:
 * then only the platform's list can tell.
 */
export function withHeard(current: Messages, message: ChatMessage): Messages | undefined {
  const entry = entryOf(message);
  const { time } = entry;
  const mayBeIt = (read: Entry) => !(read.time < time - SKEW) && isAlike(read.message, message);
  if (Number.isNaN(time) || current.stored.some(mayBeIt)) return;
  const heard: Waiting = { ...entry, since: moment(), from: { time, count: 0 } };
  const { live } = current;
  const place = live.findIndex(other => !(other.time > time));
  return { ...current, live: live.toSpliced(place < 0 ? live.length : place, 0, heard) };
}

/**
 * Removes an unsent message. If it is a file whose response was lost, it may have arrived. Then another file of
 * this type that is sent before the next loaded page could be mistaken for it, so its place isn't known either.
 */
export function withoutUnsent(current: Messages, key: number): Messages {
  const unsent = current.unsent.filter(own => own.key !== key);
  const removed = current.unsent.find(own => own.key === key);
  if (!removed?.file || !isLost(removed)) return { ...current, unsent };
  const { state, ...own } = removed;
  return {
    ...current,
    unsent: unsent.map(other => (isEqual(own, other) ? { ...other, from: undefined } : other)),
    live: [{ ...own, from: undefined, isHidden: true }, ...current.live],
  };
}

/** Adds a message that the user sends. One that is sent again counts as written at this moment. */
export function addUnsent(current: Messages, own: Pick<Unsent, 'key' | 'message' | 'file'>): Messages {
  const place = current.unsent.findIndex(({ key }) => key === own.key);
  const others = withoutUnsent(current, own.key);
  const written = { ...own, time: Number.NaN };
  const entry: Unsent = { ...written, since: moment(), from: placeOf(others, written), state: 'pending' };
  return { ...others, unsent: others.unsent.toSpliced(Math.max(0, place), 0, entry) };
}

/** Whether an equal message was confirmed that isn't in `stored` yet. After a restart nobody knows of it. */
export const hasConfirmedEqual = ({ live, unsent }: Messages, own: Unsent): boolean =>
  [...live, ...unsent.filter(({ state }) => state === 'sent')].some(other => isEqual(own, other));

/** Adds a text from before a restart. */
export function restoreUnsent(
  current: Messages,
  message: ChatMessage,
  { from, isFailed }: { from?: Place; isFailed?: boolean },
): Messages {
  const state = isFailed ? 'failed' : 'unclear';
  const own: Unsent = { key: moment(), message, time: Number.NaN, since: 0, from, state };
  return { ...current, unsent: [...current.unsent, own] };
}

export const setUnsentState = (current: Messages, key: number, state: Unsent['state']): Messages =>
  moveConfirmed({
    ...current,
    unsent: current.unsent.map(own => (own.key === key ? { ...own, state, since: moment() } : own)),
  });

/** How many messages of the newest page aren't in `stored` yet; undefined if the page doesn't show that. */
function countNew(page: ChatMessage[], stored: Entry[]): number | undefined {
  const continues = (rest: ChatMessage[], place: number) =>
    rest.every((message, index) => {
      const known = stored[place + index]?.message;
      return known !== undefined && isSame(message, known);
    });
  if (stored.some((_, place) => continues(page, place))) return 0;
  const start = page.findIndex((_, index) => continues(page.slice(index), 0));
  // A slow response may be older than what is already here.
  if (start < 0 && page[0] && stored[0] && entryOf(page[0]).time < stored[0].time) return 0;
  const newest = page[start - 1];
  // If the page ends with equal messages, more of them may follow on the next page.
  const isSure = !newest || page.slice(start).some(message => !isSame(message, newest));
  return start < 0 || !isSure ? undefined : start;
}

/**
 * Applies the newest page, which was requested at `asked`. Returns undefined if messages between the page and
 * `stored` are missing: then more pages are needed.
 */
export function withNewest(current: Messages, page: ChatMessage[], asked: number): Messages | undefined {
  const count = current.stored.length ? countNew(page, current.stored) : page.length;
  if (count === undefined) return;
  const stored = [...page.slice(0, count).map(entryOf), ...current.stored];
  return settle({ ...current, stored, isLoaded: true }, asked);
}

/**
 * Removes the messages that are in `stored` now, and finds out which unsent ones have failed. Equal messages
 * are judged together, once the page was requested after all their requests had ended.
 */
function settle(current: Messages, asked: number): Messages {
  const { unsent, live, stored } = current;
  const arrivals = arrivalsOf(current);
  const found = new Set(arrivals.values());
  const oldest = stored.at(-1)?.time ?? 0;
  /** Only the user can tell whether it has arrived. */
  const isDoubtful = (own: Waiting) => !own.from || equalsSince(current, own).some(read => !found.has(read));
  /** Messages that came after this one was written may be on older pages that aren't loaded. */
  const isBeyond = ({ from }: Waiting) => oldest > (from?.time ?? oldest);
  /** It may be on an older page. */
  const mayBeOlder = (own: Waiting) => !arrivals.has(own) && !isDoubtful(own) && isBeyond(own);
  const isOpen = (own: Waiting) => {
    const equals = [...live, ...unsent.filter(({ state }) => state !== 'failed')].filter(other =>
      isEqual(own, other),
    );
    // The missing ones may be on older pages, so it is unclear which of them the found ones are.
    const isPartial = equals.some(isBeyond) && !equals.every(other => arrivals.has(other));
    return (
      (isPartial && equals.some(isLost) && !isDoubtful(own)) ||
      equals.some(other => other.since > asked || ('state' in other && other.state === 'pending'))
    );
  };
  /**
   * Whether a confirmed message is in `stored`, but different there. The platform may have changed its text: then
   * any other new message by the same user may be it. Or the time of its event was wrong: then an equal one is it.
   */
  const isChanged = ({ message, time, from }: Waiting) =>
    stored.some(
      read =>
        from &&
        !found.has(read) &&
        sameId(read.message.userId, message.userId) &&
        (read.time > from.time || (!Number.isNaN(time) && isAlike(read.message, message))),
    );
  const stays = (own: Waiting) =>
    own.from ? isOpen(own) || !(arrivals.has(own) || isChanged(own) || mayBeOlder(own)) : own.since > asked;
  const counted = (own: Waiting) => ({
    ...own,
    isHidden: own.isHidden || (own.since < asked && mayBeOlder(own)),
  });
  const judge = (own: Unsent): Unsent[] => {
    if (own.state === 'sent') return stays(own) ? [own] : [];
    if (!isLost(own) || isOpen(own)) return [own];
    if (arrivals.has(own)) return [];
    return [isDoubtful(own) ? { ...own, from: undefined } : { ...own, state: 'failed' }];
  };
  const left = { ...current, live: live.filter(stays).map(counted), unsent: unsent.flatMap(judge) };
  const waiting = new Set([...left.live, ...left.unsent].map(({ key }) => key));
  return {
    ...left,
    stored: withKeys(stored, new Map([...arrivals].filter(([{ key }]) => !waiting.has(key)))),
  };
}

/** Adds an older page. If it `isMoved`, it may start with messages that are already here. */
export function withOlder(current: Messages, page: ChatMessage[], isMoved = false): Messages {
  const { stored } = current;
  const repeats = (_: Entry, place: number) =>
    stored
      .slice(place, place + page.length)
      .every(({ message }, index) => isSame(message, page[index] as ChatMessage));
  const place = isMoved ? stored.findIndex(repeats) : -1;
  const older = place < 0 ? page : page.slice(stored.length - place);
  return { ...current, stored: [...stored, ...older.map(entryOf)] };
}

/**
 * Whether an older page only has messages that aren't here yet. If others have arrived since its position was
 * computed, it starts with messages that are already here, or that are even newer.
 */
export function isOlder({ stored }: Messages, page: ChatMessage[]): boolean {
  const [newest] = page;
  const oldest = stored.at(-1);
  if (!newest || !oldest) return true;
  return entryOf(newest).time < oldest.time && !stored.some(({ message }) => isSame(message, newest));
}

/** Whether an older page repeats the whole list: some platforms ignore paging and always send everything. */
export const isWhole = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  stored.length > 0 &&
  page.length >= stored.length &&
  stored.every(({ message }, index) => isSame(message, page[index] as ChatMessage));
