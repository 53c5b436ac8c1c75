/** A phone shows the application in one window, browsers in as many as the user opens. */

/**
 * Runs `work` once no other window is at work under that name: one may be, until its work has ended or it is closed.
 */
export const inTurn = (_name: string, work: () => Promise<void>): Promise<void> => work();

/** Calls `hear` with what other windows tell under that name. The returned function tells them. */
export const joinWindows =
  <News>(_name: string, _hear: (news: News) => void): ((news: News) => void) =>
  () => {};
