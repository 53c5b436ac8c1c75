import { api, type Token } from './api';
import { app, appFunctions } from './app';
import { mauritius, namibia } from './currentCountry';
import { isInMauritius } from './market';
import { forgetNotices, notify } from './notify';
import { path } from './path';
import { sameId, textOf } from './read';
import type { Account } from './records';
import { report } from './report';
import { router } from './router';
import { storage } from './storage';

let number = 1;
let ending: Promise<void> | undefined;
const endListeners = new Set<() => void>();

export const session = {
  /**
   * Changes when a session ends. Whoever waits for an answer compares it before and after: an answer
   * of an ended session changes nothing.
   */
  get number(): number {
    return number;
  },

  /** `listener` runs at the end of every sign-out. */
  whenEnded(listener: () => void): () => void {
    endListeners.add(listener);
    return () => endListeners.delete(listener);
  },
};

/** Some answers tell less of the user than is known already. */
function complete(account: Account): Account {
  const { account: held } = app.get();
  const known = sameId(held?.id, account.id) ? held : null;
  // The text "0" would pass for a member.
  const member = account.premium_member ?? known?.premium_member;
  return {
    ...known,
    ...account,
    name: textOf(account.name ?? known?.name),
    premium_member: member && Number(member),
    app_country: account.app_country ?? known?.app_country,
  };
}

/** The user's record as the platform has it now: for every screen and for the next start. */
export function keepAccount(update: Account): Promise<void> {
  const account = complete(update);
  appFunctions.updateAccount(account);
  return storage.write('account', account);
}

/** From here on no answer of the session counts, and nothing of its user is left in memory. */
function forgetUser() {
  number += 1;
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

/** Signs a user in on this device, in place of who may have been signed in until now. */
export async function startSession({ account, token }: { account: Account; token: string }): Promise<void> {
  if (app.get().token) forgetUser();
  appFunctions.updateToken(token);
  await Promise.all([keepAccount(account), storage.write('token', token)]);
}

async function tellPlatform(token: Token) {
  try {
    const { status } = await api.post(path`/api/user/logout`, token);
    // With 401 the platform has ended the session itself.
    if (status >= 400 && status !== 401) report(undefined, { operation: 'logout', status });
  } catch {
    report(undefined, { operation: 'logout' });
  }
}

/** What the device remembers of a user. The token goes last: with it the other tabs of a browser start anew. */
const ofUser = [
  'userAccountStatus',
  'navigationInfo',
  'LOGGED_USERTYPE',
  'account',
  'business',
  'unsentTexts',
  'token',
] as const;

/** Ends the sign-in on the device. The platform is told, but not waited for. */
async function logout() {
  // The next number is most likely one of the same country.
  const deviceCountry = isInMauritius(app.get()) ? mauritius : namibia;
  tellPlatform(app.get().token);
  for (const key of ofUser) {
    await storage.remove(key).catch(failure => report(failure, { operation: `remove ${key}` }));
  }
  router.reset('login', { deviceCountry });
}

async function end() {
  number += 1;
  await logout();
  // Only now: the scenes that are gone couldn't be drawn without a user.
  forgetUser();
}

/**
 * The one way out. From its first line on no late answer counts, and at its end nothing of the user is
 * left in memory. Called twice, it happens once.
 */
export function signOut(): Promise<void> {
  ending ??= end().finally(() => {
    ending = undefined;
  });
  return ending;
}

/**
 * What a 401 leads to. `token` is the one that was refused: when it isn't in use any more, or is already
 * being given up, there is nothing to end and nothing to say.
 */
export async function handleUnauthorized(
  tell: () => void = () => notify.toast('Unauthorized'),
  token: Token = app.get().token,
): Promise<void> {
  if (ending || !token || token !== app.get().token) return;
  await signOut();
  tell();
}
