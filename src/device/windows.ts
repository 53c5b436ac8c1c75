/** For browsers, which may show the application in several windows. On phones there is only one. */

/** Runs `work` as soon as no other open window is running work with the same name. */
export const runExclusively = (_name: string, work: () => Promise<void>): Promise<void> => work();

/** Calls `hear` with each message from other windows under this name. The returned function sends one to them. */
export const joinWindows =
  <News>(_name: string, _hear: (news: News) => void): ((news: News) => void) =>
  () => {};
