import { serverTime } from '#/core/formats/serverTime';
import { sameId } from '#/core/platform/read';
import { type HeardMessage, summaryOf } from '../interpretMessage';
import type { InboxChannel, InboxMessage } from '../records';

const instantOf = (time?: string | null) => (time ? serverTime(time).valueOf() || 0 : 0);

/** Sorts by the parsed time, because the platform sends times in more than one format. */
export function newestFirst(channels: InboxChannel[]): InboxChannel[] {
  return channels
    .map(channel => ({ channel, instant: instantOf(channel.updated_at) }))
    .sort((one, other) => other.instant - one.instant)
    .map(({ channel }) => channel);
}

const timeOf = ({ time, created_at }: InboxMessage) => time || created_at || new Date().toISOString();

/**
 * Whether the conversation in the list may already include a message: a response can be faster than the
 * realtime event. Lists contain full seconds, events also fractions, so the same second counts as included.
 */
export function mayInclude({ updated_at }: InboxChannel, message: InboxMessage): boolean {
  const listTime = instantOf(updated_at);
  const messageTime = instantOf(timeOf(message));
  const hasFractions = listTime % 1000 > 0;
  const messageSecond = messageTime - (messageTime % 1000);
  return listTime >= (hasFractions ? messageTime : messageSecond);
}

/** Updates the conversation of a new message, unless the list may already include that message. */
export const withMessage =
  ({ message, isUnread }: HeardMessage) =>
  (channels: InboxChannel[]): InboxChannel[] =>
    channels.map(channel =>
      sameId(channel.id, message.chatChannelId) && !mayInclude(channel, message)
        ? {
            ...channel,
            subject: summaryOf(message),
            updated_at: timeOf(message),
            pivot: { unread: channel.pivot.unread + (isUnread ? 1 : 0) },
          }
        : channel,
    );

/** Resets the unread count of a conversation that the user has opened. */
export const withoutUnread = (id: number) => (channels: InboxChannel[]) =>
  channels.map(channel => (channel.id === id ? { ...channel, pivot: { unread: 0 } } : channel));
