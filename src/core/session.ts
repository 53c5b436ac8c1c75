import { api, type Token } from './api';
import { app } from './app';
import type { HttpFailure } from './http';
import { notify } from './notify';
import { path } from './path';
import { report } from './report';
import { router } from './router';
import { storage } from './storage';

let number = 1;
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

async function tellPlatform(token: Token) {
  try {
    const { status } = await api.post(path`/api/user/logout`, token);
    if (status >= 400) report(undefined, { operation: 'logout', status });
  } catch (failure) {
    report(undefined, { operation: 'logout', status: (failure as HttpFailure).status });
  }
}

/** Ends the sign-in on the device. The platform is told, but not waited for. */
export async function logout(): Promise<void> {
  tellPlatform(await storage.read('token'));
  for (const key of ['LOGGED_USERTYPE', 'account', 'business', 'token', 'userAccountStatus'] as const) {
    await storage.remove(key).catch(failure => report(failure, { operation: `remove ${key}` }));
  }
  router.reset('login');
}

/**
 * The one way out. From its first line on no late answer counts, and at its end nothing of the user is
 * left in memory: what the next one sees is their own.
 */
export async function signOut(): Promise<void> {
  number += 1;
  await logout();
  app.set({ account: null, token: null, userAccountStatus: null, selectedCountry: null });
  for (const listener of endListeners) listener();
}

/** What a 401 leads to. Only the first one of a session gets here: the others belong to an ended session. */
export async function handleUnauthorized(
  tell: () => void = () => notify.toast('Unauthorized'),
): Promise<void> {
  await signOut();
  tell();
}
