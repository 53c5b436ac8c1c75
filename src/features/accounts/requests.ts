import { AppConfig } from '#/core/config';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';

/** Tells the platform for which of its applications a user signs in or up. */
export const application = { app_id: AppConfig.APP_ID, app_name: AppConfig.APP_NAME };

/** For requests that a screen can't go on without: a refusal is a toast, a failure an alert. */
export function tellMissing(outcome: Outcome<never>): void {
  const hasAnswered = 'status' in outcome && outcome.status && outcome.status < 300;
  if (hasAnswered) notify.toast(outcome.message);
  else notify.alert('Error', ERROR_MESSAGE);
}
