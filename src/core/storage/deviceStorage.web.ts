/** Keys that each tab stores for itself. If the tabs shared the unsent texts, each would send them. */
const ofTab = new Set(['unsentTexts']);
const storageOf = (key: string) => (ofTab.has(key) ? sessionStorage : localStorage);

/** Unfinished payments and alarms, which don't end with the session. */
const marks = new Set(['unsettledPayments', 'openSos']);

/**
 * True when another tab has signed out or signed in another user. A slow reload takes seconds: until then this
 * tab still gets responses, but must not change the new user's data.
 */
let isReplaced = false;
const changeable = (key: string) => (isReplaced && !marks.has(key) ? undefined : storageOf(key));

/** Browsers have no encrypted storage, so the token is in the normal one. */
export const device = {
  read: async (key: string): Promise<string | null> => storageOf(key).getItem(key),
  write: async (key: string, text: string): Promise<void> => changeable(key)?.setItem(key, text),
  remove: async (key: string): Promise<void> => changeable(key)?.removeItem(key),
};

// All tabs share one sign-in. If another tab signs out or signs in another user, reload this one: it would
// keep working for the old user, and its sign-out would also end the new user's session.
globalThis.addEventListener?.('storage', ({ key, newValue }) => {
  if (key !== 'token') return;
  // After a sign-out in another tab, delete the user's data in this one, too.
  if (newValue === null) for (const own of ofTab) sessionStorage.removeItem(own);
  isReplaced = true;
  location.reload();
});
// Registered before all other listeners: one that asks "Leave this page?" could stop the reload.
globalThis.addEventListener?.('beforeunload', event => {
  if (isReplaced) event.stopImmediatePropagation();
});
