import { sameId } from '#/core/read';
import { serverTime } from '#/core/serverTime';
import type { Attachment } from '#/device/files';
import { shownName } from './files';
import type { ChatMessage, ChatVoucher } from './records';

/**
 * The messages of a conversation come from three sides: from what the platform has stored, by realtime, and from
 * the user's own hand. They carry no id, and people say the same twice. What tells two of them apart is what can't be
 * equal: the platform's own times, never the device's, and what was held here already when the other one came.
 *
 * What is stored is the truth, in order and without gaps; whatever else is held stands in for what has yet to be read.
 */
export interface Messages {
  /** What the user wrote or attached and the platform hasn't confirmed. Each list has its newest first. */
  unsent: Unsent[];
  /** What has come or was confirmed since the stored ones were read. */
  live: Entry[];
  stored: Entry[];
}

export interface Entry {
  /** Stays the same when a message goes from one list to the next. */
  key: number;
  message: ChatMessage;
  /** When it became known here, as `moment` counts. */
  since: number;
  /** When the page was asked for that told of it: what was written later is hardly in it. */
  asked?: number;
  /** Realtime has told of it, which it does once. */
  isHeard?: boolean;
  /** It was written here, and can't be another one that was. When that was confirmed, or 0. */
  confirmed?: number;
  /** While the platform hasn't told of it: its time is the device's until then. */
  written?: Written;
  /** Still on this device: it shows before the platform can deliver it. */
  file?: Attachment;
}

/** When something was written, or sent again. */
interface Written {
  /** What was held by then is something else. */
  moment: number;
  /** The platform's time of the newest message by then: this one can't be older. NaN where none was held. */
  after: number;
}

export interface Unsent extends Entry {
  written: Written;
  state: /** On its way. */
    | 'pending'
    /** Confirmed; it waits for those that were written before it. */
    | 'sent'
    /** The platform doesn't have it. */
    | 'failed'
    /** No answer came: it may have arrived. */
    | 'unclear'
    /** It is looked for. */
    | 'sought'
    /** It may be one of those that have arrived: only the user can tell. */
    | 'doubtful';
}

export const noMessages: Messages = { unsent: [], live: [], stored: [] };

let last = 0;

/** Counts what happens in the application, so that it is known what came first. */
export const moment = (): number => ++last;

/** The platform may give the time of a message a little differently by realtime and when it is read. */
const SKEW = 2000;

/** By the platform's clock, in milliseconds. */
const timeOf = ({ message: { time }, written }: Entry) =>
  time && !written ? serverTime(time).valueOf() : Number.NaN;

const newestTime = ({ live, stored }: Messages) => {
  const newest = [...live, ...stored].find(entry => !Number.isNaN(timeOf(entry)));
  return newest ? timeOf(newest) : Number.NaN;
};

/** What a message offers or shows, if it carries a voucher. */
export function voucherOf({ file_type, type, voucher, grab_voucher }: ChatMessage): ChatVoucher | undefined {
  const carried = { VOUCHER: voucher, GRAB_VOUCHER: grab_voucher }[type ?? ''];
  return (!file_type && carried) || undefined;
}

const isAlike = (one: ChatMessage, other: ChatMessage) =>
  sameId(one.userId, other.userId) &&
  one.message.trim() === other.message.trim() &&
  (one.file_name || '') === (other.file_name || '') &&
  voucherOf(one)?.id === voucherOf(other)?.id;

/** The very same, where both come from what is stored. */
const isSame = (one: ChatMessage, other: ChatMessage) => one.time === other.time && isAlike(one, other);

/** Whether an event tells of a message that was read. */
const isTwin = (read: Entry, heard: Entry) =>
  !read.isHeard && isAlike(read.message, heard.message) && Math.abs(timeOf(read) - timeOf(heard)) < SKEW;

/** By itself a message of the platform can be what was written here. The platform gives files a name of its own. */
const looksLikeArrival = (told: Entry, { message, written, file }: Entry) =>
  written !== undefined &&
  !told.written &&
  told.since > written.moment &&
  (file
    ? sameId(message.userId, told.message.userId) && message.file_type === told.message.file_type
    : isAlike(message, told.message)) &&
  !(timeOf(told) < written.after - SKEW);

/** Nor is it known to be something else that was written here. */
const mayBeArrival = (told: Entry, own: Entry) => told.confirmed === undefined && looksLikeArrival(told, own);

/** It counts as that. Where nothing was held when it was written, none does: an older one may look the same. */
const isArrival = (told: Entry, own: Entry) => mayBeArrival(told, own) && !Number.isNaN(own.written?.after);

const isNamed = ({ message }: Entry, { file }: Entry) => {
  const name = shownName(message.file_name ?? '');
  return file !== undefined && (name === file.name || name === file.name.replace(/\.\w+$/, ''));
};

const without = <Item extends Entry>(entries: Item[], gone: Entry): Item[] =>
  entries.filter(entry => entry !== gone);

const replace = (entries: Entry[], old: Entry, change: Partial<Entry>) =>
  entries.map(entry => (entry === old ? { ...entry, ...change } : entry));

/** Nobody will hear any more whether it has arrived. */
const isLost = ({ state }: Unsent) => state === 'unclear' || state === 'sought';

/** What is confirmed or may be yet is matched before what is lost. */
const byCertainty: Unsent['state'][] = ['sent', 'pending', 'sought', 'unclear'];

/**
 * The messages of the platform that the user has written here, with what they were so far. Equal texts can stand for
 * each other. Of lost files that can't be told apart it is known only when all of them have arrived.
 */
function arrivalsOf({ unsent, live, stored }: Messages): Map<Entry, Unsent> {
  const arrivals = new Map<Entry, Unsent>();
  const told = [...live, ...stored];
  let open = byCertainty.flatMap(state => unsent.filter(own => own.state === state).reverse());
  for (const isLikely of [true, false]) {
    const fits = (entry: Entry, own: Unsent) =>
      isArrival(entry, own) &&
      (!isLikely || own.written.moment < (entry.asked ?? entry.since)) &&
      (isNamed(entry, own) || !open.some(other => isNamed(entry, other)));
    for (const own of open) {
      const possible = told.filter(entry => !arrivals.has(entry) && fits(entry, own));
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

/** Newest first, as they are shown: each once, also while the answer to a message comes later than the message. */
export function shownOf(held: Messages): Entry[] {
  const arrivals = arrivalsOf(held);
  const arrived = new Set<Entry>(arrivals.values());
  const told = [...held.live, ...held.stored].map(entry => {
    const own = arrivals.get(entry);
    return own ? { ...entry, key: own.key } : entry;
  });
  return [...held.unsent.filter(own => !arrived.has(own)), ...told];
}

/** Lets go of what has arrived. What is confirmed lines up as it was written. */
function tidy(held: Messages): Messages {
  const arrivals = arrivalsOf(held);
  const gone = new Set<Entry>();
  const recognise = (told: Entry): Entry => {
    const own = arrivals.get(told);
    // It may be refused yet: then the message is somebody else's, of the same user in another window.
    if (!own || own.state === 'pending') return told;
    gone.add(own);
    return { ...told, key: own.key, confirmed: isLost(own) ? 0 : own.since };
  };
  const live = held.live.map(recognise);
  const stored = held.stored.map(recognise);

  const unsent = held.unsent.filter(own => !gone.has(own));
  const oldestPending = unsent.findLastIndex(({ state }) => state === 'pending');
  const isDone = ({ state }: Unsent, index: number) => state === 'sent' && index > oldestPending;
  const done = unsent.filter(isDone).map(({ state, ...own }): Entry => ({ ...own, since: moment() }));
  return { unsent: unsent.filter((own, index) => !isDone(own, index)), live: [...done, ...live], stored };
}

/** By the platform's time, where it is known. */
function insert(live: Entry[], entry: Entry): Entry[] {
  const place = live.findIndex(other => !(timeOf(other) > timeOf(entry)));
  return place < 0 ? [...live, entry] : [...live.slice(0, place), entry, ...live.slice(place)];
}

/** An event tells of a message: of a new one, or of one that is there already. */
export function hear(held: Messages, message: ChatMessage): Messages {
  const heard: Entry = { key: moment(), message, since: moment(), isHeard: true };
  const known = held.stored.findLast(read => isTwin(read, heard));
  if (known) return { ...held, stored: replace(held.stored, known, { isHeard: true }) };
  const own = held.live.findLast(entry => isArrival(heard, entry));
  if (!own) return tidy({ ...held, live: insert(held.live, heard) });
  return { ...held, live: insert(without(held.live, own), { ...heard, key: own.key, confirmed: own.since }) };
}

/**
 * Whether the platform has told of a message, or confirmed it, and doesn't list it yet. Nothing that was read can be it
 * then, not even in other words or with another time, and all is read back to it.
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

/** What the user writes, or sends again: then it is as if it had been written now. */
export function write(held: Messages, own: Omit<Unsent, 'since' | 'state' | 'written'>): Messages {
  const now = moment();
  const written = { moment: now, after: newestTime(held) };
  const entry: Unsent = { ...own, written, since: now, state: 'pending' };
  const isAgain = held.unsent.some(({ key }) => key === own.key);
  return {
    ...held,
    unsent: isAgain
      ? held.unsent.map(other => (other.key === own.key ? entry : other))
      : [entry, ...held.unsent],
  };
}

/** What was written before the application started: the platform may have it. `after` is as in `Written`. */
export function recall(held: Messages, message: ChatMessage, after: number): Messages {
  const own: Unsent = { key: moment(), message, since: 0, written: { moment: 0, after }, state: 'unclear' };
  return { ...held, unsent: [...held.unsent, own] };
}

/** What became of something that the user sent. */
export const settle = (held: Messages, key: number, state: Unsent['state']): Messages =>
  tidy({
    ...held,
    unsent: held.unsent.map(own => (own.key === key ? { ...own, state, since: moment() } : own)),
  });

/** How many messages of the newest page weren't stored before; none where that page can't tell. */
function countNew(page: ChatMessage[], stored: Entry[]): number | undefined {
  const isKnown = (message: ChatMessage, index: number) => {
    const known = stored[index]?.message;
    return known !== undefined && isSame(message, known);
  };
  const start = page.findIndex((_, index) => page.slice(index).every(isKnown));
  const newest = page[start - 1];
  // Where the page ends in equal ones, more of them may follow.
  const isSure = !newest || page.slice(start).some(message => !isSame(message, newest));
  return start < 0 || !isSure ? undefined : start;
}

/**
 * The newest page, which was asked for at the `asked` moment. It holds all that was live by then. Nothing comes
 * back where messages are missing between the page and the stored ones: then more has to be read.
 */
export function withNewest(held: Messages, page: ChatMessage[], asked: number): Messages | undefined {
  const count = held.stored.length ? countNew(page, held.stored) : page.length;
  if (count === undefined) return;

  const now = moment();
  const fresh = page.slice(0, count).map((message): Entry => ({ key: moment(), message, since: now, asked }));
  let stored = [...fresh, ...held.stored];
  const live: Entry[] = [];
  for (const entry of [...held.live].reverse()) {
    const { key, since, isHeard, written, confirmed = written && since } = entry;
    const twin =
      stored.findLast(read => (written ? isArrival(read, entry) : isTwin(read, entry))) ??
      // It is there, whichever it is.
      (since < asked ? stored.find(read => mayBeArrival(read, entry)) : undefined);
    if (twin) stored = replace(stored, twin, { key, since, isHeard, confirmed });
    else if (since > asked || isUnlisted(entry, stored)) live.unshift(entry);
  }
  return judge(tidy({ unsent: held.unsent, live, stored }), asked);
}

/** What the newest page tells of those that haven't arrived. */
function judge(held: Messages, asked: number): Messages {
  const { live, stored } = held;
  const told = [...live, ...stored];
  const [newest] = stored;
  const oldest = stored.at(-1);
  const judged = held.unsent.map((own): Unsent => {
    if (own.state !== 'pending' && !isLost(own)) return own;
    const { written } = own;
    const isPossible = told.some(entry => mayBeArrival(entry, own));
    if (isLost(own)) {
      const isTooEarly = own.since > asked || (oldest && timeOf(oldest) > written.after);
      // An equal one was confirmed too late to be in the page for sure: it may have taken the place of this one.
      const isUnsure = told.some(entry => Number(entry.confirmed) > asked && looksLikeArrival(entry, own));
      if (!isTooEarly && !isUnsure) return { ...own, state: isPossible ? 'doubtful' : 'failed' };
    }
    if (isPossible || !newest || !Number.isNaN(written.after)) return own;
    return { ...own, written: { ...written, after: timeOf(newest) } };
  });
  return { ...held, unsent: judged };
}

/** How many messages an older page has in common with those before it, of which it may repeat the last ones. */
function countRepeated(before: ChatMessage[], page: ChatMessage[], most = page.length): number {
  const repeats = (count: number) =>
    before.slice(-count).every((message, index) => isSame(message, page[index] as ChatMessage));
  let count = Math.min(most, page.length, before.length);
  while (count > 0 && !repeats(count)) count -= 1;
  return count;
}

/** Two pages that were asked for one after the other: the second moves on when a message comes between them. */
export const joined = (page: ChatMessage[], older: ChatMessage[]): ChatMessage[] => [
  ...page,
  ...older.slice(countRepeated(page, older)),
];

/**
 * An older page, which holds nothing that was written here since. Where up to `moved` messages have come since its
 * place was counted, it begins with some of those that are held.
 */
export function withOlder(held: Messages, page: ChatMessage[], moved: number): Messages {
  const { stored } = held;
  const repeated = countRepeated(
    stored.map(({ message }) => message),
    page,
    moved,
  );
  const older = page.slice(repeated).map((message): Entry => ({ key: moment(), message, since: 0 }));
  return { ...held, stored: [...stored, ...older] };
}

/** Whether an older page looks as if it began with the last message that is held: or somebody said the same twice. */
export const seemsRepeated = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  countRepeated(
    stored.map(({ message }) => message),
    page,
  ) > 0;

/** Whether an older page is what is held already: some platforms know no pages, and have told it all. */
export const isWhole = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  stored.length > 0 &&
  page.length >= stored.length &&
  stored.every(({ message }, index) => isSame(message, page[index] as ChatMessage));
