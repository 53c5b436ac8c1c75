import { notify } from '#/core/notify';
import type { Failure } from '#/core/operation';

/** Without an answer the request may have arrived: who isn't told asks or orders twice. `advice` says what to do first. */
export const tellUnsure =
  (advice: string) =>
  ({ kind, message }: Failure): void => {
    notify.alert('Error', kind === 'refused' ? message : `No answer came. ${advice}`);
  };
