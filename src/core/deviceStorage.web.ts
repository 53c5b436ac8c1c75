/** What one tab is about to send is no business of the others: they would send it too. */
const ofTab = new Set(['unsentTexts']);
const storageOf = (key: string) => (ofTab.has(key) ? sessionStorage : localStorage);

/** Browsers have only their own storage, for secrets too. */
export const device = {
  read: async (key: string): Promise<string | null> => storageOf(key).getItem(key),
  write: async (key: string, text: string): Promise<void> => storageOf(key).setItem(key, text),
  remove: async (key: string): Promise<void> => storageOf(key).removeItem(key),
};

// The tabs of a browser share one sign-in. When another one ends or replaces it, this one starts anew:
// it would go on with a user who is gone, and end the next one's session along with its own.
let isReplaced = false;
globalThis.addEventListener?.('storage', ({ key, newValue }) => {
  if (key !== 'token') return;
  // Nothing of a user who has signed out stays here either.
  if (newValue === null) for (const own of ofTab) sessionStorage.removeItem(own);
  isReplaced = true;
  location.reload();
});
// The first to hear of it: whoever asks before the page is left would let them stay.
globalThis.addEventListener?.('beforeunload', event => {
  if (isReplaced) event.stopImmediatePropagation();
});
