import type { Failure } from '#/core/data/operation';
import { withAdvice } from '#/core/data/showFailure';
import { notify } from '#/core/notices/notify';

/** Warns after a lost response, so that nobody asks or orders twice. `advice` says what to do first. */
export const noticeWithAdvice =
  (advice: string) =>
  (failure: Failure): void => {
    notify.alert('Error', failure.kind === 'refused' ? failure.message : withAdvice(failure, advice));
  };
