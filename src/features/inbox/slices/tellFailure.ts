import { ERROR_MESSAGE, notify } from '#/core/notify';
import type { Failure } from '#/core/operation';

/** How all failures of the inbox are told: by the platform's reason, if it has given one. */
export function tellFailure({ message, status = 0 }: Failure): void {
  const isReason = status > 0 && status < 400 && message !== ERROR_MESSAGE;
  notify.toast(isReason ? message : 'Something went wrong, please try again.');
}
