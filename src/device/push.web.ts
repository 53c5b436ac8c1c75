/** Browsers get no push notifications. */
export const push = {
  start: async (): Promise<string | null> => null,
  stop: (): void => {},
};
