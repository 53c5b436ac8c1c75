import { sameId } from '#/core/read';
import { serverTime } from '#/core/serverTime';
import type { Attachment } from '#/device/files';
import type { ChatMessage, ChatVoucher } from './records';

/**
 * The messages of a conversation come from three sides: from what the platform has stored, by realtime, and from
 * the user's own hand. They carry no id. What is stored is the truth, in order and without gaps; whatever else is
 * held stands in for what has yet to be read.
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
  /** When it joined its list, as `moment` counts. */
  since: number;
  /** Whether realtime has told of it. False while it is sure to do so, missing where nobody knows. */
  isHeard?: boolean;
  /** Still on this device: it shows before the platform can deliver it. */
  file?: Attachment;
}

export interface Unsent extends Entry {
  /** "sent" waits for those that were written before it. "unclear" has failed without an answer: it may have arrived. */
  state: 'pending' | 'sent' | 'failed' | 'unclear';
  /** In milliseconds. */
  writtenAt: number;
}

export const noMessages: Messages = { unsent: [], live: [], stored: [] };

export const PAGE_SIZE = 20;

let last = 0;

/** Counts what happens in the application, so that it is known what came first. */
export const moment = (): number => ++last;

const instantOf = ({ time }: ChatMessage) => (time ? serverTime(time).valueOf() : Number.NaN);

/** The clocks of the device and of the platform differ by no more, as a rule. */
const CLOCKS = 5 * 60_000;
/** An event may give its time a little later than what is stored. */
const EVENT = 2000;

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

/** Whether a message of the platform is what this entry stands in for. It gives files a name of its own. */
const standsFor = ({ file, message }: Entry, sent: ChatMessage) =>
  file ? sameId(message.userId, sent.userId) && message.file_type === sent.file_type : isAlike(message, sent);

/** What was refused never arrived, and what is older than the user's words can't be them. */
const mayBe = (entry: Unsent, sent: ChatMessage) =>
  entry.state !== 'failed' && standsFor(entry, sent) && !(instantOf(sent) < entry.writtenAt - CLOCKS);

const without = <Item extends Entry>(entries: Item[], gone: Entry): Item[] =>
  entries.filter(entry => entry !== gone);

const replace = (entries: Entry[], old: Entry, change: Partial<Entry>) =>
  entries.map(entry => (entry === old ? { ...entry, ...change } : entry));

/** Newest first, as they are shown. */
export const shownOf = ({ unsent, live, stored }: Messages): Entry[] => [...unsent, ...live, ...stored];

/** An event tells of a message: of a new one, or of one that is there already. */
export function hear(held: Messages, message: ChatMessage): Messages {
  const { unsent, live, stored } = held;
  const arrived = { message, since: moment(), isHeard: true };

  const echo = live.findLast(entry => !entry.isHeard && standsFor(entry, message));
  if (echo) return { ...held, live: replace(live, echo, { ...arrived, file: undefined }) };

  const own = unsent.findLast(entry => mayBe(entry, message));
  if (own) return { ...held, unsent: without(unsent, own), live: [{ ...arrived, key: own.key }, ...live] };

  const isNear = (entry: Entry) => Math.abs(instantOf(entry.message) - instantOf(message)) < EVENT;
  const known = stored
    .slice(0, PAGE_SIZE)
    .findLast(
      entry =>
        !entry.isHeard && isAlike(entry.message, message) && (entry.isHeard === false || isNear(entry)),
    );
  if (known) return { ...held, stored: replace(stored, known, { isHeard: true }) };

  return { ...held, live: [{ ...arrived, key: moment() }, ...live] };
}

/** What became of something that the user sent. Those that were sent line up as they were written. */
export function settle(held: Messages, key: number, state: Unsent['state']): Messages {
  const unsent = held.unsent.map(entry => (entry.key === key ? { ...entry, state } : entry));
  const oldestPending = unsent.findLastIndex(entry => entry.state === 'pending');
  const isDone = (entry: Unsent, index: number) => entry.state === 'sent' && index > oldestPending;
  const done = unsent
    .filter(isDone)
    .map(({ key, message, file }): Entry => ({ key, message, file, since: moment(), isHeard: false }));
  return {
    ...held,
    unsent: unsent.filter((entry, index) => !isDone(entry, index)),
    live: [...done, ...held.live],
  };
}

/** How many messages of the newest page weren't stored before; none where the page doesn't reach back to those that were. */
function countNew(page: ChatMessage[], stored: Entry[]): number | undefined {
  const reaches = (start: number) =>
    page.slice(start).every((message, index) => {
      const known = stored[index];
      return !known || isSame(message, known.message);
    });
  const start = page.findIndex((_, index) => reaches(index));
  return start < 0 ? undefined : start;
}

/**
 * The newest page, which was asked for at the `asked` moment. It holds all that was live by then. Nothing comes
 * back where messages are missing between the page and the stored ones: then more has to be read.
 */
export function withNewest(held: Messages, page: ChatMessage[], asked: number): Messages | undefined {
  const count = held.stored.length ? countNew(page, held.stored) : page.length;
  if (count === undefined) return;

  let { live, unsent } = held;
  const fresh = page.slice(0, count).map((message): Entry => {
    const known = live.find(entry => standsFor(entry, message));
    if (known) live = without(live, known);
    const own = known ? undefined : unsent.findLast(entry => mayBe(entry, message));
    if (own) unsent = without(unsent, own);
    return { key: (known ?? own)?.key ?? moment(), message, since: asked, isHeard: known?.isHeard };
  });
  return {
    unsent,
    live: live.filter(({ since }) => since > asked),
    stored: [...fresh, ...held.stored],
  };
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
 * An older page. Where up to `moved` messages have come since its place was counted, it begins with some of those
 * that are held.
 */
export function withOlder(held: Messages, page: ChatMessage[], moved: number): Messages {
  const { stored } = held;
  const repeated = countRepeated(
    stored.map(({ message }) => message),
    page,
    moved,
  );
  const since = moment();
  const older = page.slice(repeated).map((message): Entry => ({ key: moment(), message, since }));
  return { ...held, stored: [...stored, ...older] };
}

/** Whether an older page looks as if it began with the last message that is held: or somebody said the same twice. */
export const seemsRepeated = ({ stored }: Messages, page: ChatMessage[]): boolean =>
  countRepeated(
    stored.map(({ message }) => message),
    page,
  ) > 0;
