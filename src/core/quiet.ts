/** Both resolve at once: phones have all code installed and needn't wait for downloads. */
export const whenIdle = (): Promise<void> => Promise.resolve();
export const whenQuiet = whenIdle;
