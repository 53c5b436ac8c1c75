import { AppConfig } from '#/core/config';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';

/** Tells the platform for which of its applications a user signs in or up. */
export const application = { app_id: AppConfig.APP_ID, app_name: AppConfig.APP_NAME };

/** For what a screen can't go on without: a refusal passes by, a failure has to be seen. */
export function tellMissing(outcome: Outcome<never>): void {
  if (outcome.kind === 'refused' && outcome.status < 300) notify.toast(outcome.message);
  else notify.alert('Error', ERROR_MESSAGE);
}
