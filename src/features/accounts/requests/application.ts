import type { Outcome } from '#/core/data/operation';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { AppConfig } from '#/core/platform/config';
import type { Account } from '#/core/platform/records';

/** Tells the platform which of its applications the user signs in to. */
export const application = { app_id: AppConfig.APP_ID, app_name: AppConfig.APP_NAME };

interface SignedIn {
  user: Account;
  token: string;
}

/** Reads the response to a sign-in or sign-up. Throws if the user or the token is missing. */
export function readSignIn({ user, token }: SignedIn): { account: Account; token: string } {
  if (!user?.id || !token) throw new TypeError('Nobody has signed in');
  return { account: user, token };
}

/**
 * Tells the user about the failure of a request that the scene needs to continue: after a 2xx status with the
 * platform's message in a toast, otherwise with a general alert.
 */
export function showBlockingFailure(outcome: Outcome<never>): void {
  const hasSuccessStatus = 'status' in outcome && outcome.status && outcome.status < 300;
  if (hasSuccessStatus) notify.toast(outcome.message);
  else notify.alert('Error', ERROR_MESSAGE);
}
