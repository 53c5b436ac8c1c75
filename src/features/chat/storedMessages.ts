import { serverTime } from '#/core/formats/serverTime';
import { sameId } from '#/core/platform/read';
import type { Attachment } from '#/device/files';
import type { ChatMessage, ChatVoucher } from './records';

/**
 * The messages that the platform has listed, without gaps, the newest first. They have no id, so pages are joined where
 * several messages in a row are the same.
 */
export type Stored = Entry[];

export interface Entry {
  /** Stays the same as long as the message is on the screen. */
  key: number;
  message: ChatMessage;
  /** The platform's time in milliseconds; NaN if it is unknown, as for a message that was just written here. */
  time: number;
  /** The local copy of the file, shown until the platform can deliver it. */
  file?: Attachment;
}

let last = 0;

/** Returns a higher number at each call, which tells the order of events. */
export const moment = (): number => ++last;

export const entryOf = (message: ChatMessage): Entry => ({
  key: moment(),
  message,
  time: message.time ? serverTime(message.time).valueOf() : Number.NaN,
});

/** The voucher in a message, if it has one. */
export function voucherOf({ file_type, type, voucher, grab_voucher }: ChatMessage): ChatVoucher | undefined {
  const carried = { VOUCHER: voucher, GRAB_VOUCHER: grab_voucher }[type ?? ''];
  return (!file_type && carried) || undefined;
}

/** Whether two messages have the same author and content. */
export const isAlike = (one: ChatMessage, other: ChatMessage): boolean =>
  sameId(one.userId, other.userId) &&
  one.message.trim() === other.message.trim() &&
  (one.file_name || '') === (other.file_name || '') &&
  voucherOf(one)?.id === voucherOf(other)?.id;

const isSame = (one: ChatMessage, other?: ChatMessage) =>
  other !== undefined && one.time === other.time && isAlike(one, other);

/** Whether the list continues with these messages at this place, as far as it goes. */
const continuesWith = (messages: ChatMessage[], stored: Stored, place = 0) =>
  messages.every((message, index) => isSame(message, stored[place + index]?.message));

/** How many messages of the newest page are new; undefined if the page doesn't show that. */
function countNew(page: ChatMessage[], stored: Stored): number | undefined {
  if (!stored.length) return page.length;
  if (stored.some((_, place) => continuesWith(page, stored, place))) return 0;
  const count = page.findIndex((_, index) => continuesWith(page.slice(index), stored));
  // A slow response may be older than what is already here.
  if (count < 0) return page[0] && stored[0] && entryOf(page[0]).time < stored[0].time ? 0 : undefined;
  const oldestNew = page[count - 1];
  // If the page ends with equal messages, more of them may follow on the next page.
  const isComplete = !oldestNew || page.slice(count).some(message => !isSame(message, oldestNew));
  return isComplete ? count : undefined;
}

/** Adds the newest page. Returns undefined if messages between the page and the list are missing. */
export function withNewestPage(stored: Stored, page: ChatMessage[]): Stored | undefined {
  const count = countNew(page, stored);
  return count === undefined ? undefined : [...page.slice(0, count).map(entryOf), ...stored];
}

/** Adds an older page. If it `isMoved`, it may start with messages that are already here. */
export function withOlderPage(stored: Stored, page: ChatMessage[], isMoved = false): Stored {
  const repeats = (_: Entry, place: number) =>
    stored.slice(place, place + page.length).every(({ message }, index) => isSame(message, page[index]));
  const place = isMoved ? stored.findIndex(repeats) : -1;
  const older = place < 0 ? page : page.slice(stored.length - place);
  return [...stored, ...older.map(entryOf)];
}

/**
 * Whether an older page only has messages that aren't here yet. If others have arrived since its position was
 * computed, it starts with messages that are already here, or that are even newer.
 */
export function isOlder(stored: Stored, page: ChatMessage[]): boolean {
  const [newest] = page;
  const oldest = stored.at(-1);
  if (!newest || !oldest) return true;
  return entryOf(newest).time < oldest.time && !stored.some(({ message }) => isSame(message, newest));
}

/** Whether an older page repeats the whole list: some platforms ignore paging and always send everything. */
export const isWhole = (stored: Stored, page: ChatMessage[]): boolean =>
  stored.length > 0 && stored.every(({ message }, index) => isSame(message, page[index]));
