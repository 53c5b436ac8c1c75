import { sameId } from '#/core/read';
import type { SceneKey } from '#/core/scenes';
import type { ChatMessage } from '#/features/chat';

/** What slices learn of a message by "HEAR_MESSAGE", and scenes by `useHeardMessages`. */
export interface HeardMessage {
  message: ChatMessage;
  /** It raises the number of what the user hasn't read. */
  isUnread: boolean;
  /** It comes with a sound and a banner. */
  isNews: boolean;
}

/** The one reading of a message, from which all else follows. `scene` is the one on top. */
export function readMessage(
  message: ChatMessage,
  userId: number | undefined,
  scene: SceneKey | undefined,
): HeardMessage {
  const isOwn = sameId(message.userId, userId);
  return { message, isUnread: !isOwn, isNews: !isOwn && scene !== 'chat' };
}
