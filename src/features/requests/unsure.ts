import { notify } from '#/core/notify';
import type { Failure } from '#/core/operation';

/** Without an answer the request may have arrived: who isn't told asks or orders twice. */
export function tellUnsure({ kind, message }: Failure): void {
  notify.alert(
    'Error',
    kind === 'refused'
      ? message
      : 'No answer came. Your request may have gone through: please look into your inbox before you send it again.',
  );
}
