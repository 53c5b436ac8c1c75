import { sameId } from '#/core/read';
import { serverTime } from '#/core/serverTime';
import type { HeardMessage } from '../interpretMessage';
import type { InboxChannel, InboxMessage } from '../records';

const instantOf = (time?: string | null) => (time ? serverTime(time).valueOf() || 0 : 0);

/** By the instant of the last message: the platform writes its time in more than one way. */
export function newestFirst(channels: InboxChannel[]): InboxChannel[] {
  return channels
    .map(channel => ({ channel, instant: instantOf(channel.updated_at) }))
    .sort((one, other) => other.instant - one.instant)
    .map(({ channel }) => channel);
}

const kinds: Record<string, string> = { IMAGE: 'Photo', VIDEO: 'Video', AUDIO: 'Voice note' };

/** Files and vouchers come without a text. */
const summaryOf = ({ message, file_type, type }: InboxMessage) =>
  message || kinds[file_type ?? ''] || (type?.includes('VOUCHER') ? 'Voucher' : 'File');

/** Lists tell the time of a message to the second, events more closely. */
const toTheSecond = (instant: number) => instant - (instant % 1000);

/**
 * What a message does to the list of its conversation. It may run again on an answer that was on its way: there
 * it counts only if the answer doesn't know of it yet.
 */
export function withMessage({ message, isUnread }: HeardMessage) {
  const time = message.time || message.created_at || new Date().toISOString();
  let isFirstRun = true;
  return (channels: InboxChannel[]): InboxChannel[] => {
    const isNews = isFirstRun;
    isFirstRun = false;
    return channels.map(channel => {
      const isMeant = sameId(channel.id, message.chatChannelId);
      if (!isMeant || !(isNews || instantOf(channel.updated_at) < toTheSecond(instantOf(time))))
        return channel;
      return {
        ...channel,
        subject: summaryOf(message),
        updated_at: time,
        pivot: { unread: channel.pivot.unread + (isUnread ? 1 : 0) },
      };
    });
  };
}

/** The user has opened the conversation. */
export const withoutUnread = (id: number) => (channels: InboxChannel[]) =>
  channels.map(channel => (channel.id === id ? { ...channel, pivot: { unread: 0 } } : channel));
