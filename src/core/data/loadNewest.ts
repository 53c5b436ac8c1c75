import { ERROR_MESSAGE, notify } from '../notices/notify';
import { session } from '../user/session';
import { withTimeout } from '../withTimeout';
import type { Outcome } from './operation';

/**
 * Waits for a record that is loaded before it is edited, so that the edit doesn't undo the changes of another device.
 * Resolves with undefined if that fails or takes too long. The user then sees a message and can try again.
 */
export async function loadNewest<Data>(response: Promise<Outcome<Data>>): Promise<Data | undefined> {
  const { number } = session;
  const outcome = await withTimeout(response);
  if (!outcome && session.number === number) notify.toast(ERROR_MESSAGE);
  return outcome?.kind === 'ok' ? outcome.data : undefined;
}
