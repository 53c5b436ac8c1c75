import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { notices } from '#/core/notices/notify';
import type { CodeUpdate, CodeUpdates } from '#/device/codeUpdates';
import { type Shown, updateCode } from './updateCode';

const optional: CodeUpdate = { isMandatory: false, description: 'Faster lists.', totalBytes: 4 };
const half = { receivedBytes: 2, totalBytes: 4 };

/** A mock of the update service. It reports half of the download, and then the result of `end`. */
function serviceWith(update: CodeUpdate | null, end: () => Promise<boolean> = async () => true) {
  return {
    check: vi.fn(async () => update),
    synchronise: vi.fn<CodeUpdates['synchronise']>(async (_update, onProgress) => {
      onProgress(half);
      return end();
    }),
    restart: vi.fn(async () => {}),
  };
}

const answer = async (value?: string) => {
  await vi.waitFor(() => expect(notices.get().dialogs).toHaveLength(1));
  notices.get().dialogs[0]?.close(value);
};

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('no dialog opens if there is no update', async () => {
  const service = serviceWith(null);
  await updateCode(service, () => {});
  expect(notices.get().dialogs).toEqual([]);
  expect(service.synchronise).not.toHaveBeenCalled();
});

test('the user can decline an optional update, but not a mandatory one', async () => {
  const declined = serviceWith(optional);
  const declining = updateCode(declined, () => {});
  await answer('no');
  await declining;
  expect(declined.synchronise).not.toHaveBeenCalled();

  const mandatory = serviceWith({ ...optional, isMandatory: true });
  updateCode(mandatory, () => {});
  await answer();
  await vi.waitFor(() => expect(mandatory.synchronise).toHaveBeenCalled());
});

test('an installed update restarts the application after the countdown', async () => {
  const service = serviceWith(optional);
  const shown: Shown[] = [];
  updateCode(service, state => shown.push(state));
  await answer('yes');
  await vi.advanceTimersByTimeAsync(3499);
  expect(service.restart).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(service.restart).toHaveBeenCalledOnce();
  expect(shown[0]?.processProd).toEqual(half);
  expect(shown.slice(1).map(({ restartTitle }) => restartTitle)).toEqual(
    ['', '.', '..', '...', '.', '..'].map(dots => `Restarting the App${dots}`),
  );
});

test.each([
  ['a failed download', () => Promise.reject(new Error('broken off'))],
  ['an update that no longer exists', async () => false],
])('the download screen closes after %s', async (_name, end) => {
  const service = serviceWith(optional, end);
  const show = vi.fn();
  const updating = updateCode(service, show).catch(() => {});
  await answer('yes');
  await updating;
  expect(show).toHaveBeenLastCalledWith({});
  expect(service.restart).not.toHaveBeenCalled();
});
