const always = () => true;
let isAwaited = always;

/** Tells whether somebody still waits for the read that is starting. Call this before the first `await`. */
export const getIsAwaited = (): (() => boolean) => isAwaited;

/** Starts a read. If it fails when `isStillAwaited` has become false, the user isn't told. */
export function readWhile<Result>(isStillAwaited: () => boolean, read: () => Result): Result {
  isAwaited = isStillAwaited;
  try {
    return read();
  } finally {
    isAwaited = always;
  }
}
