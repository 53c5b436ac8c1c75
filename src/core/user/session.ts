import { mauritius, namibia } from '../formats/currentCountry';
import { router } from '../navigation/router';
import { forgetNotices } from '../notices/notify';
import { report } from '../notices/report';
import { api, type Token } from '../platform/api';
import { path } from '../platform/path';
import { sameId, textOf } from '../platform/read';
import type { Account } from '../platform/records';
import { storage } from '../storage/storage';
import { app, appFunctions } from './app';
import { isInMauritius } from './market';

let number = 1;
let ending: Promise<void> | undefined;
/** The tokens of the sessions that have ended. */
const endedTokens = new Set<unknown>();
const endListeners = new Set<() => void>();

export const session = {
  /** Changes when a session begins or ends. If it differs after a request, the response must be ignored. */
  get number(): number {
    return number;
  },

  /** True while a sign-out removes the user's data from the device. No response may store some of it again. */
  get isEnding(): boolean {
    return ending !== undefined;
  },

  /** Whether this is the token of a session that has ended. Code that goes on after a sign-out may still use it. */
  isOver: (token: unknown): boolean => token !== null && endedTokens.has(token) && token !== app.get().token,

  whenEnded(listener: () => void): () => void {
    endListeners.add(listener);
    return () => endListeners.delete(listener);
  },
};

/** Some responses lack fields of the account. Takes these from the stored one if it is the same user. */
function complete(account: Account): Account {
  const { account: stored } = app.get();
  const known = sameId(stored?.id, account.id) ? stored : null;
  // The text "0" would be truthy and make the user a premium member.
  const member = account.premium_member ?? known?.premium_member;
  return {
    ...known,
    ...account,
    name: textOf(account.name ?? known?.name),
    premium_member: member && Number(member),
    app_country: account.app_country ?? known?.app_country,
  };
}

/** Stores the newest account, in the app state and on the device. Does nothing while a sign-out removes it. */
export async function keepAccount(update: Account): Promise<void> {
  if (ending) return;
  const account = complete(update);
  appFunctions.updateAccount(account);
  await storage.write('account', account);
}

/** Makes all pending responses stale and removes the user's data from memory. */
function forgetUser() {
  number += 1;
  endedTokens.add(app.get().token);
  app.set({
    account: null,
    token: null,
    userAccountStatus: null,
    selectedCountry: null,
    navigationInfo: null,
  });
  forgetNotices();
  for (const listener of endListeners) listener();
}

/** What the device stores about the user besides the account. */
const details = ['userAccountStatus', 'navigationInfo', 'LOGGED_USERTYPE'] as const;

/**
 * Signs a user in on this device, and ends the session of another one who is still signed in. Scenes don't wait for the
 * promise: the user is signed in at once, and the device stores it a moment later.
 */
export async function startSession({ account, token }: { account: Account; token: string }): Promise<void> {
  if (app.get().token) forgetUser();
  // A late response to somebody's abandoned sign-in isn't meant for this user.
  number += 1;
  // If the device has lost only the token, the details of the last user are still there.
  app.set({ token, userAccountStatus: null, navigationInfo: null });
  await Promise.all([...details.map(storage.remove), keepAccount(account), storage.write('token', token)]);
}

async function signOutOnPlatform(token: Token) {
  try {
    const { status } = await api.post(path`/api/user/logout`, token);
    // With 401 the session has already ended on the platform.
    if (status >= 400 && status !== 401) report(undefined, { operation: 'logout', status });
  } catch {
    report(undefined, { operation: 'logout' });
  }
}

/** The user's data on the device. The token must go last, because that reloads the browser's other tabs. */
const ofUser = [...details, 'account', 'business', 'unsentTexts', 'token'] as const;

/** Signs out on the device. The platform is informed, but nobody waits for its response. */
async function logout() {
  // Presets the dial code in the sign-in scene: the next user is most likely in the same country.
  const deviceCountry = isInMauritius(app.get()) ? mauritius : namibia;
  signOutOnPlatform(app.get().token);
  await Promise.all(ofUser.map(storage.remove));
  router.reset('login', { deviceCountry });
}

async function end() {
  number += 1;
  await logout();
  // Only after `logout`: until then scenes are open that can't render without a user.
  forgetUser();
}

/**
 * The only way to sign out. Late responses are ignored from the start, and at the end no data of the user is
 * left in memory. A second call waits for the first one.
 */
export function signOut(): Promise<void> {
  ending ??= end().finally(() => {
    ending = undefined;
  });
  return ending;
}
