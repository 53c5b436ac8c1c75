/** Browsers have only their own storage, for secrets too. */
export const device = {
  read: async (key: string): Promise<string | null> => localStorage.getItem(key),
  write: async (key: string, text: string): Promise<void> => localStorage.setItem(key, text),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
};
