export const always = () => true;

let current = {
  /** Whether somebody still waits for the read. */
  isAwaited: always,
  /** True if an action has changed the data, so that it is read again. False if the user asked for it. */
  isReload: false,
};

/** What is known about the read that is starting. Call this before the first `await`. */
export const currentRead = () => current;

/**
 * Starts a read. If it fails when `isAwaited` has become false, the user isn't told. This only counts for requests that
 * `read` sends before its first `await`. For what a scene shows, `useRead` is easier.
 */
export function readWhile<Result>(isAwaited: () => boolean, read: () => Result, isReload = false): Result {
  const outer = current;
  current = { isAwaited, isReload: isReload || outer.isReload };
  try {
    return read();
  } finally {
    current = outer;
  }
}
