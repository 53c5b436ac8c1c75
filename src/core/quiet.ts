/** Resolves once nothing else is to be done. Phones have all code at hand, and nothing to wait for. */
export const whenQuiet = (): Promise<void> => Promise.resolve();
