import { sameId } from '#/core/read';
import { serverTime } from '#/core/serverTime';
import { type HeardMessage, summaryOf } from '../interpretMessage';
import type { InboxChannel, InboxMessage } from '../records';

const instantOf = (time?: string | null) => (time ? serverTime(time).valueOf() || 0 : 0);

/** By the instant of the last message: the platform writes its time in more than one way. */
export function newestFirst(channels: InboxChannel[]): InboxChannel[] {
  return channels
    .map(channel => ({ channel, instant: instantOf(channel.updated_at) }))
    .sort((one, other) => other.instant - one.instant)
    .map(({ channel }) => channel);
}

const timeOf = ({ time, created_at }: InboxMessage) => time || created_at || new Date().toISOString();

/**
 * Whether a conversation may tell of a message already, as an answer can be faster than the event. Lists name the
 * second of the last message, events its time more closely. Of several in one second only the platform knows.
 */
export function mayKnow({ updated_at }: InboxChannel, message: InboxMessage): boolean {
  const last = instantOf(updated_at);
  const instant = instantOf(timeOf(message));
  return last >= (last % 1000 ? instant : instant - (instant % 1000));
}

/** What a message does to the list of its conversation, which it changes only if it surely is new there. */
export const withMessage =
  ({ message, isUnread }: HeardMessage) =>
  (channels: InboxChannel[]): InboxChannel[] =>
    channels.map(channel =>
      sameId(channel.id, message.chatChannelId) && !mayKnow(channel, message)
        ? {
            ...channel,
            subject: summaryOf(message),
            updated_at: timeOf(message),
            pivot: { unread: channel.pivot.unread + (isUnread ? 1 : 0) },
          }
        : channel,
    );

/** The user has opened the conversation. */
export const withoutUnread = (id: number) => (channels: InboxChannel[]) =>
  channels.map(channel => (channel.id === id ? { ...channel, pivot: { unread: 0 } } : channel));
