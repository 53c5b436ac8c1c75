import { session } from '#/core/session';
import type { Attachment } from '#/device/files';

/** A file for a conversation that began when its user had gone on. */
interface LeftFile {
  inboxId: number;
  userId: number;
  file: Attachment;
}

/** What was left before anybody listened. */
const waiting: LeftFile[] = [];
session.whenEnded(() => waiting.splice(0));

let send = (left: LeftFile): void => void waiting.push(left);

/** Conversations stand above their starters: they say here how a file reaches them while none is open. */
export function whenFileLeft(listener: typeof send): void {
  send = listener;
  for (const left of waiting.splice(0)) listener(left);
}

export const leaveFile = (left: LeftFile): void => send(left);
