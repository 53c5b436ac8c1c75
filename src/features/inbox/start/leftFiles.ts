import { session } from '#/core/user/session';
import type { Attachment } from '#/device/files';

/** A file for a new conversation that couldn't be opened, because the user had already left. */
interface LeftFile {
  inboxId: number;
  userId: number;
  file: Attachment;
}

/** Files that were left before the listener was set. */
const waiting: LeftFile[] = [];
session.whenEnded(() => waiting.splice(0));

let send = (left: LeftFile): void => void waiting.push(left);

/** Set by the chat feature, which sends the files. This feature can't import it, as chat imports this one. */
export function setBackgroundSender(listener: typeof send): void {
  send = listener;
  for (const left of waiting.splice(0)) listener(left);
}

export const sendInBackground = (left: LeftFile): void => send(left);
