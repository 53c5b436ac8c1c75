import { session } from '#/core/user/session';
import type { Attachment } from '#/device/files';

/** The file for a new conversation, if the user has left before the conversation opened. */
interface LeftFile {
  inboxId: number;
  userId: number;
  file: Attachment;
}

/** Files that wait until the chat feature has called `setBackgroundSender`. */
const waiting: LeftFile[] = [];
session.whenEnded(() => waiting.splice(0));

let send = (left: LeftFile): void => void waiting.push(left);

/** The chat feature passes its function for sending here. Importing it would create a circle of features. */
export function setBackgroundSender(listener: typeof send): void {
  send = listener;
  for (const left of waiting.splice(0)) listener(left);
}

export const sendInBackground = (left: LeftFile): void => send(left);
