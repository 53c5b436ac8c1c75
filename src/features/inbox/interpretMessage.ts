import { sameId } from '#/core/read';
import type { InboxMessage } from './records';

/** What slices learn of a message by "HEAR_MESSAGE", and scenes by `useHeardMessages`. */
export interface HeardMessage {
  message: InboxMessage;
  /** It raises the number of what the user hasn't read. */
  isUnread: boolean;
  /** It comes with a banner. */
  isNews: boolean;
  /** Softer while the user is in a conversation. */
  sound?: 'chatnotif' | 'chatnotifsm';
}

const kinds: Record<string, string> = { IMAGE: 'Photo', VIDEO: 'Video', AUDIO: 'Voice note' };

/** Files and vouchers come without a text. */
export const summaryOf = ({ message, file_type, type }: InboxMessage): string =>
  message || kinds[file_type ?? ''] || (type?.includes('VOUCHER') ? 'Voucher' : 'File');

/**
 * The one reading of a message, from which all else follows. `openChat` is the conversation on top, if one is. An
 * event without an author tells nothing but that a conversation has ended, which concerns that one alone.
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
