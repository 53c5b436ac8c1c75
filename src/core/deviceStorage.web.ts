/** Browsers have only their own storage, for secrets too. */
export const device = {
  read: async (key: string): Promise<string | null> => localStorage.getItem(key),
  write: async (key: string, text: string): Promise<void> => localStorage.setItem(key, text),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
};

// The tabs of a browser share one sign-in. When another one ends or replaces it, this one starts anew:
// it would go on with a user who is gone, and end the next one's session along with its own.
globalThis.addEventListener?.('storage', ({ key }) => {
  if (key === 'token') location.reload();
});
