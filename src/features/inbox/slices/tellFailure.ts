import { notify } from '#/core/notify';
import type { Failure } from '#/core/operation';

/** How all failures of the inbox are told. */
export function tellFailure({ kind, message, status = 0 }: Failure): void {
  const isReason = kind === 'refused' && status < 400;
  notify.toast(isReason ? message : 'Something went wrong, please try again.');
}
