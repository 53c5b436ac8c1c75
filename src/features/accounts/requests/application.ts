import { AppConfig } from '#/core/config';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';
import type { Account } from '#/core/records';

/** Tells the platform for which of its applications a user signs in or up. */
export const application = { app_id: AppConfig.APP_ID, app_name: AppConfig.APP_NAME };

interface SignedIn {
  user: Account;
  token: string;
}

/** Who has signed in or up. Without a token nothing would work. */
export function readSignIn({ user, token }: SignedIn): { account: Account; token: string } {
  if (!user?.id || !token) throw new TypeError('Nobody has signed in');
  return { account: user, token };
}

/** For requests that a screen can't go on without: a refusal is a toast, a failure an alert. */
export function tellMissing(outcome: Outcome<never>): void {
  const hasAnswered = 'status' in outcome && outcome.status && outcome.status < 300;
  if (hasAnswered) notify.toast(outcome.message);
  else notify.alert('Error', ERROR_MESSAGE);
}
