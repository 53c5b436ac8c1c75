import { ERROR_MESSAGE, notices, notify, type Toast } from '../notices/notify';
import { session } from '../user/session';
import { withTimeout } from '../withTimeout';
import type { Outcome } from './operation';
import { readWhile } from './readWhile';

/** The toast of the last failure. The next try removes it: it would look as if that had failed, too. */
let shownToast: Toast | null = null;

/**
 * Waits for a record that is loaded before it is edited, so that the edit doesn't undo the changes of another device.
 * Resolves with undefined if that fails or takes too long. The user then sees a message and can try again.
 */
export async function loadNewest<Data>(read: () => Promise<Outcome<Data>>): Promise<Data | undefined> {
  const { number } = session;
  if (shownToast && notices.get().toast === shownToast) notices.set({ toast: null });
  // It may still fail minutes later. If the user has saved the record by then, an error would be misleading.
  let isAwaited = true;
  const outcome = await withTimeout(readWhile(() => isAwaited, read));
  isAwaited = false;
  if (!outcome && session.number === number) {
    notify.toast(ERROR_MESSAGE);
    shownToast = notices.get().toast;
  }
  return outcome?.kind === 'ok' ? outcome.data : undefined;
}
