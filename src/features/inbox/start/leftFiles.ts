import type { Attachment } from '#/device/files';

/** A file for a conversation that began when its user had gone on. */
export interface LeftFile {
  inboxId: number;
  userId: number;
  file: Attachment;
}

let send: (left: LeftFile) => void = () => {};

/** Conversations stand above their starters: they say here how a file reaches them while none is open. */
export const whenFileLeft = (listener: typeof send): void => {
  send = listener;
};

export const leaveFile = (left: LeftFile): void => send(left);
