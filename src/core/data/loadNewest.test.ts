import { expect, test, vi } from 'vitest';
import { notices, notify } from '../notices/notify';
import { loadNewest } from './loadNewest';
import type { Outcome } from './operation';

test('once a retry has begun, the user no longer sees that the last try has failed', async () => {
  vi.useFakeTimers();
  const message = () => notices.get().toast?.text;
  loadNewest(new Promise(() => {}));
  await vi.advanceTimersByTimeAsync(15_000);
  expect(message()).toBe('Something went wrong');
  expect(await loadNewest(Promise.resolve({ kind: 'ok', data: 'newest' }))).toBe('newest');
  expect(message()).toBeUndefined();
});

test('a request that has taken too long shows no second error when it fails at last', async () => {
  vi.useFakeTimers();
  let end: (outcome: Outcome<string>) => void = () => {};
  loadNewest(new Promise<Outcome<string>>(resolve => (end = resolve)));
  await vi.advanceTimersByTimeAsync(200_000);
  notify.toast('Something went wrong');
  end({ kind: 'failed', message: '' });
  await vi.advanceTimersByTimeAsync(0);
  expect(notices.get().toast).toBeNull();
});
