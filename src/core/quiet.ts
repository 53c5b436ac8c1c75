/** Phones have all code installed, so nothing has to wait for downloads. */
export const whenIdle = (): Promise<void> => Promise.resolve();
export const whenQuiet = whenIdle;
