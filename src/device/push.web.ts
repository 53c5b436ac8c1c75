/** Browsers get no push notifications. */
export const push = {
  start: async (_onId: (id: string) => void): Promise<void> => {},
  stop: (): void => {},
};
