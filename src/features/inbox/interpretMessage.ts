import { sameId } from '#/core/platform/read';
import type { InboxMessage } from './records';

/** An interpreted message. Slices get it with the action "HEAR_MESSAGE", scenes by `useHeardMessages`. */
export interface HeardMessage {
  message: InboxMessage;
  /** Whether the message increases the unread count. */
  isUnread: boolean;
  /** Whether a banner announces the message. */
  isNews: boolean;
  /** "chatnotifsm" is softer, for a user who is in a conversation. */
  sound?: 'chatnotif' | 'chatnotifsm';
}

const kinds: Record<string, string> = { IMAGE: 'Photo', VIDEO: 'Video', AUDIO: 'Voice note' };

/** The text of a message. Files and vouchers have none, and get a name for their kind. */
export const summaryOf = ({ message, file_type, type }: InboxMessage): string =>
  message || kinds[file_type ?? ''] || (type?.includes('VOUCHER') ? 'Voucher' : 'File');

/**
 * Decides what a message means for the whole app. `openChat` is the id of the conversation on the screen, if
 * any. An event without an author only says that a conversation has ended, and is ignored here.
 */
export function interpretMessage(
  message: InboxMessage,
  userId: number | undefined,
  openChat: number | undefined,
): HeardMessage | undefined {
  if (!message.userId) return;
  const isFromOther = !sameId(message.userId, userId);
  const isNews = isFromOther && !sameId(message.chatChannelId, openChat);
  return {
    message,
    isUnread: isNews,
    isNews,
    sound: isFromOther ? (openChat ? 'chatnotifsm' : 'chatnotif') : undefined,
  };
}
