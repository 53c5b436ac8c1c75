/** Resolve once nothing else is to be done. Phones have all code at hand, and nothing to wait for. */
export const whenIdle = (): Promise<void> => Promise.resolve();
export const whenQuiet = whenIdle;
