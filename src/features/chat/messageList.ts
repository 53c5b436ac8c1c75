import { serverTime } from '#/core/formats/serverTime';
import { sameId } from '#/core/platform/read';
import type { Attachment } from '#/device/files';
import { shownName } from './files';
import type { ChatMessage, ChatVoucher } from './records';

/**
 * The messages of a conversation have three sources: the platform's stored messages, realtime events, and
 * what the user sends from here. Messages have no id, and people write the same text twice. To tell whether
 * two of them are the same message, the code compares the platform's times, never the device's, and checks
 * which messages were already here when the other one arrived.
 *
 * `stored` is reliable: it is complete and in order. The other lists only hold what it doesn't contain yet.
 */
export interface Messages {
  /** The user's messages that the platform hasn't confirmed. Each list starts with the newest message. */
  unsent: Unsent[];
  /** Messages that have arrived or were confirmed since `stored` was loaded. */
  live: Entry[];
  stored: Entry[];
}

export interface Entry {
  /** Stays the same when the message moves to another list. */
  key: number;
  message: ChatMessage;
  /** When the message arrived or last changed its state, as a number from `moment`. */
  since: number;
  /** When the page that contained it was requested. Messages written later are hardly ever in that page. */
  asked?: number;
  /** A realtime event for this message has arrived. There is only one for each message. */
  isHeard?: boolean;
  /**
   * When the platform confirmed this message, or 0 if the response was lost. Only set for messages that were
   * written here, so that no other unsent message is matched with them.
   */
  confirmed?: number;
  /** Set until the message arrives from the platform. Until then its time is that of the device. */
  written?: Written;
  /** The local copy of the file, shown until the platform can deliver it. */
  file?: Attachment;
}

/** When a message was written, or sent again. */
interface Written {
  /** Any message that was already here at this moment is a different one. */
  moment: number;
  /** The platform's time of the newest message by then: this one can't be older. NaN if there was none. */
  after: number;
}

export interface Unsent extends Entry {
  written: Written;
  state: /** Being sent. */
    | 'pending'
    /** Confirmed, but it waits for messages that were written before it. */
    | 'sent'
    /** The platform doesn't have it. */
    | 'failed'
    /** The response was lost, so the message may have arrived. */
    | 'unclear'
    /** The stored messages are being loaded to look for it. */
    | 'sought'
    /** It may be one of the messages that have arrived: only the user can tell. */
    | 'doubtful';
}

export const noMessages: Messages = { unsent: [], live: [], stored: [] };

let last = 0;

/** Returns a higher number at each call, which tells the order of events. */
export const moment = (): number => ++last;

/** The time of a message may differ by this many milliseconds between its event and the stored message. */
const SKEW = 2000;

/** The platform's time of a message in milliseconds; NaN if it is unknown. */
const timeOf = ({ message: { time }, written }: Entry) =>
  time && !written ? serverTime(time).valueOf() : Number.NaN;

const newestTime = ({ live, stored }: Messages) => {
  const newest = [...live, ...stored].find(entry => !Number.isNaN(timeOf(entry)));
  return newest ? timeOf(newest) : Number.NaN;
};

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

/** Whether a realtime event belongs to a message that was loaded. */
const matchesEvent = (read: Entry, heard: Entry) =>
  !read.isHeard && isAlike(read.message, heard.message) && Math.abs(timeOf(read) - timeOf(heard)) < SKEW;

/**
 * Whether `received`, a message from the platform, looks like the given one that was written here. File names
 * aren't compared, because the platform may change them.
 */
const looksLikeArrival = (received: Entry, { message, written, file }: Entry) =>
  written !== undefined &&
  !received.written &&
  received.since > written.moment &&
  (file
    ? sameId(message.userId, received.message.userId) && message.file_type === received.message.file_type
    : isAlike(message, received.message)) &&
  !(timeOf(received) < written.after - SKEW);

/** The same, but false if `received` is already known to be another message that was written here. */
const mayBeArrival = (received: Entry, own: Entry) =>
  received.confirmed === undefined && looksLikeArrival(received, own);

/**
 * Whether `received` is treated as the message `own`. Never if the list was empty when `own` was written,
 * since `received` may be an older message with the same text.
 */
const isArrival = (received: Entry, own: Entry) =>
  mayBeArrival(received, own) && !Number.isNaN(own.written?.after);

const isNamed = ({ message }: Entry, { file }: Entry) => {
  const name = shownName(message.file_name ?? '');
  return file !== undefined && (name === file.name || name === file.name.replace(/\.\w+$/, ''));
};

const without = <Item extends Entry>(entries: Item[], gone: Entry): Item[] =>
  entries.filter(entry => entry !== gone);

const replace = (entries: Entry[], old: Entry, change: Partial<Entry>) =>
  entries.map(entry => (entry === old ? { ...entry, ...change } : entry));

/** The response was lost, so only the stored messages can show whether the message has arrived. */
const isLost = ({ state }: Unsent) => state === 'unclear' || state === 'sought';

/** The order in which own messages are matched with arrived ones: those with a lost response come last. */
const byCertainty: Unsent['state'][] = ['sent', 'pending', 'sought', 'unclear'];

/**
 * Finds the messages from the platform that were written here, each with its entry in `unsent`. Equal texts
 * are interchangeable. If it is unclear which of several lost files have arrived, they match only once all have.
 */
function arrivalsOf({ unsent, live, stored }: Messages): Map<Entry, Unsent> {
  const arrivals = new Map<Entry, Unsent>();
  const received = [...live, ...stored];
  let open = byCertainty.flatMap(state => unsent.filter(own => own.state === state).reverse());
  for (const isLikely of [true, false]) {
    const fits = (entry: Entry, own: Unsent) =>
      isArrival(entry, own) &&
      (!isLikely || own.written.moment < (entry.asked ?? entry.since)) &&
      (isNamed(entry, own) || !open.some(other => isNamed(entry, other)));
    for (const own of open) {
      const possible = received.filter(entry => !arrivals.has(entry) && fits(entry, own));
      const oldest = possible.at(-1);
      if (!oldest) continue;
      const rivals = open.filter(other => possible.some(entry => fits(entry, other)));
      if (own.file && isLost(own) && rivals.length > possible.length) continue;
      arrivals.set(oldest, own);
      open = without(open, own);
    }
  }
  return arrivals;
}

/**
 * All messages to show, newest first. Each appears only once, even if it arrives from the platform before the
 * response to its request.
 */
export function shownOf(current: Messages): Entry[] {
  const arrivals = arrivalsOf(current);
  const arrived = new Set<Entry>(arrivals.values());
  const received = [...current.live, ...current.stored].map(entry => {
    const own = arrivals.get(entry);
    return own ? { ...entry, key: own.key } : entry;
  });
  return [...current.unsent.filter(own => !arrived.has(own)), ...received];
}

/**
 * Removes own messages from `unsent` once they have arrived, and moves confirmed ones to `live` in the order
 * in which they were written.
 */
function moveDelivered(current: Messages): Messages {
  const arrivals = arrivalsOf(current);
  const gone = new Set<Entry>();
  const recognise = (received: Entry): Entry => {
    const own = arrivals.get(received);
    // The own message may still be refused. Then `received` was sent by the same user from another window.
    if (!own || own.state === 'pending') return received;
    gone.add(own);
    return { ...received, key: own.key, confirmed: isLost(own) ? 0 : own.since };
  };
  const live = current.live.map(recognise);
  const stored = current.stored.map(recognise);

  const unsent = current.unsent.filter(own => !gone.has(own));
  const oldestPending = unsent.findLastIndex(({ state }) => state === 'pending');
  const isDone = ({ state }: Unsent, index: number) => state === 'sent' && index > oldestPending;
  const done = unsent.filter(isDone).map(({ state, ...own }): Entry => ({ ...own, since: moment() }));
  return { unsent: unsent.filter((own, index) => !isDone(own, index)), live: [...done, ...live], stored };
}

/** Inserts an entry at its place by the platform's time, if that is known. */
function insert(live: Entry[], entry: Entry): Entry[] {
  const place = live.findIndex(other => !(timeOf(other) > timeOf(entry)));
  return place < 0 ? [...live, entry] : [...live.slice(0, place), entry, ...live.slice(place)];
}

/** Applies a realtime event, whose message may be new or already here. */
export function applyEvent(current: Messages, message: ChatMessage): Messages {
  const heard: Entry = { key: moment(), message, since: moment(), isHeard: true };
  const known = current.stored.findLast(read => matchesEvent(read, heard));
  if (known) return { ...current, stored: replace(current.stored, known, { isHeard: true }) };
  const own = current.live.findLast(entry => isArrival(heard, entry));
  if (!own) return moveDelivered({ ...current, live: insert(current.live, heard) });
  return {
    ...current,
    live: insert(without(current.live, own), { ...heard, key: own.key, confirmed: own.since }),
  };
}

/**
 * Whether a confirmed or heard message is certainly missing in `stored`: `stored` reaches back far enough, and
 * none of its messages could be this one with a changed text or time.
 */
function isUnlisted(entry: Entry, stored: Entry[]): boolean {
  const { message, written, since } = entry;
  const oldest = stored.at(-1);
  if (oldest && timeOf(oldest) > (written?.after ?? timeOf(entry))) return false;
  const mayBeIt = (read: Entry) => {
    if (read.confirmed !== undefined || !sameId(read.message.userId, message.userId)) return false;
    const isNew = (read.asked ?? read.since) > (written?.moment ?? since);
    return written ? isNew : !read.isHeard && (isNew || isAlike(read.message, message));
  };
  return !stored.some(mayBeIt);
}

/** Adds a message that the user sends. One that is sent again counts as written at this moment. */
export function addUnsent(current: Messages, own: Omit<Unsent, 'since' | 'state' | 'written'>): Messages {
  const now = moment();
  const written = { moment: now, after: newestTime(current) };
  const entry: Unsent = { ...own, written, since: now, state: 'pending' };
  const isAgain = current.unsent.some(({ key }) => key === own.key);
  return {
    ...current,
    unsent: isAgain
      ? current.unsent.map(other => (other.key === own.key ? entry : other))
      : [entry, ...current.unsent],
  };
}

/** Whether the user had just sent the same text. After a restart, the two can't be told apart. */
export const isRepetition = ({ live, stored }: Messages, { message, written }: Unsent): boolean =>
  [...live, ...stored].some(
    entry =>
      entry.since <= written.moment &&
      isAlike(entry.message, message) &&
      !(timeOf(entry) < written.after - SKEW),
  );

/** Adds a text from before a restart, which the platform may already have. For `after` see `Written`. */
export function restoreUnsent(current: Messages, message: ChatMessage, after: number): Messages {
  // Earlier than all messages, also those of older pages, whose `since` is 0: any of them may be this text.
  const written = { moment: -1, after };
  const own: Unsent = { key: moment(), message, since: 0, written, state: 'unclear' };
  return { ...current, unsent: [...current.unsent, own] };
}

export const setUnsentState = (current: Messages, key: number, state: Unsent['state']): Messages =>
  moveDelivered({
    ...current,
    unsent: current.unsent.map(own => (own.key === key ? { ...own, state, since: moment() } : own)),
  });

/** How many messages of the newest page aren't in `stored` yet; undefined if the page doesn't show that. */
function countNew(page: ChatMessage[], stored: Entry[]): number | undefined {
  const isKnown = (message: ChatMessage, index: number) => {
    const known = stored[index]?.message;
    return known !== undefined && isSame(message, known);
  };
  const start = page.findIndex((_, index) => page.slice(index).every(isKnown));
  const newest = page[start - 1];
  // If the page ends with equal messages, more of them may follow on the next page.
  const isSure = !newest || page.slice(start).some(message => !isSame(message, newest));
  return start < 0 || !isSure ? undefined : start;
}

/**
 * Applies the newest page, which was requested at `asked` and should contain everything that was in `live` by
 * then. Returns undefined if messages between the page and `stored` are missing: then more pages are needed.
 */
export function withNewest(current: Messages, page: ChatMessage[], asked: number): Messages | undefined {
  const count = current.stored.length ? countNew(page, current.stored) : page.length;
  if (count === undefined) return;

  const now = moment();
  const fresh = page.slice(0, count).map((message): Entry => ({ key: moment(), message, since: now, asked }));
  let stored = [...fresh, ...current.stored];
  const live: Entry[] = [];
  for (const entry of [...current.live].reverse()) {
    const { key, since, isHeard, written, confirmed = written && since } = entry;
    const twin =
      stored.findLast(read => (written ? isArrival(read, entry) : matchesEvent(read, entry))) ??
      // The message must be in the page, so accept any entry that could be it.
      (since < asked ? stored.find(read => mayBeArrival(read, entry)) : undefined);
    if (twin) stored = replace(stored, twin, { key, since, isHeard, confirmed });
    else if (since > asked || isUnlisted(entry, stored)) live.unshift(entry);
  }
  return updateUnsentStates(moveDelivered({ unsent: current.unsent, live, stored }), asked);
}

/** Updates the state of the unsent messages after the newest page was loaded. */
function updateUnsentStates(current: Messages, asked: number): Messages {
  const { live, stored } = current;
  const received = [...live, ...stored];
  const [newest] = stored;
  const oldest = stored.at(-1);
  const judged = current.unsent.map((own): Unsent => {
    if (own.state !== 'pending' && !isLost(own)) return own;
    const { written } = own;
    const isPossible = received.some(entry => mayBeArrival(entry, own));
    if (isLost(own)) {
      const isTooEarly = own.since > asked || (oldest && timeOf(oldest) > written.after);
      // An equal message was confirmed after the page was requested, and its entry there may be this one.
      const isUnsure = received.some(
        entry => Number(entry.confirmed) > asked && looksLikeArrival(entry, own),
      );
      if (!isTooEarly && !isUnsure) return { ...own, state: isPossible ? 'doubtful' : 'failed' };
    }
    if (isPossible || !newest || !Number.isNaN(written.after)) return own;
    return { ...own, written: { ...written, after: timeOf(newest) } };
  });
  return { ...current, unsent: judged };
}

/** How many messages at the start of `page` repeat the end of `before`, but not more than `most`. */
function countRepeated(before: ChatMessage[], page: ChatMessage[], most = page.length): number {
  const repeats = (count: number) =>
    before.slice(-count).every((message, index) => isSame(message, page[index] as ChatMessage));
  let count = Math.min(most, page.length, before.length);
  while (count > 0 && !repeats(count)) count -= 1;
  return count;
}

/** Joins two pages. If a message arrives between the requests, the second one repeats the first one's end. */
export const joined = (page: ChatMessage[], older: ChatMessage[]): ChatMessage[] => [
  ...page,
  ...older.slice(countRepeated(page, older)),
];

/**
 * Adds an older page. If up to `moved` messages have arrived since its position was computed, the page starts
 * with messages that are already here. With 0 as their `since`, its messages are never mistaken for texts that
 * were written after the start of the application.
 */
export function withOlder(current: Messages, page: ChatMessage[], moved: number): Messages {
  const { stored } = current;
  const repeated = countRepeated(
    stored.map(({ message }) => message),
    page,
    moved,
  );
  const older = page.slice(repeated).map((message): Entry => ({ key: moment(), message, since: 0 }));
  return { ...current, stored: [...stored, ...older] };
}

/**
 * Whether an older page seems to start with messages that are already here. This isn't certain: somebody may
 * have written the same text twice.
 */
export const seemsRepeated = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  countRepeated(
    stored.map(({ message }) => message),
    page,
  ) > 0;

/** Whether an older page repeats the whole list: some platforms ignore paging and always send everything. */
export const isWhole = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  stored.length > 0 &&
  page.length >= stored.length &&
  stored.every(({ message }, index) => isSame(message, page[index] as ChatMessage));
