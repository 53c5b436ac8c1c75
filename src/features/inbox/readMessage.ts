import type { MessageBanner } from '#/core/notify';
import { sameId } from '#/core/read';
import type { SceneKey } from '#/core/scenes';

/** As it comes on the user's realtime channel. */
export interface ChatMessage extends MessageBanner {
  /** Who wrote it. */
  userId: number | string;
}

/** What slices learn of a message by "HEAR_MESSAGE". */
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
