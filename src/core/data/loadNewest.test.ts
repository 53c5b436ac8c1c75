import { expect, test, vi } from 'vitest';
import { notices } from '../notices/notify';
import { loadNewest } from './loadNewest';

test('once a retry has begun, the user no longer sees that the last try has failed', async () => {
  vi.useFakeTimers();
  const message = () => notices.get().toast?.text;
  loadNewest(new Promise(() => {}));
  await vi.advanceTimersByTimeAsync(15_000);
  expect(message()).toBe('Something went wrong');
  expect(await loadNewest(Promise.resolve({ kind: 'ok', data: 'newest' }))).toBe('newest');
  expect(message()).toBeUndefined();
});
