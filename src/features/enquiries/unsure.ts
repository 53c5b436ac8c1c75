import type { Failure } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';

/** Warns after a lost response, so that nobody asks or orders twice. `advice` says what to do first. */
export const noticeWithAdvice =
  (advice: string) =>
  ({ kind, message }: Failure): void => {
    notify.alert('Error', kind === 'refused' ? message : `${message}.\n${advice}`);
  };
