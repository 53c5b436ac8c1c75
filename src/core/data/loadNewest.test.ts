import { expect, test, vi } from 'vitest';
import { notices, notify } from '../notices/notify';
import type { PlatformResponse } from '../platform/api';
import { loadNewest } from './loadNewest';
import { type Dispatch, defineOperation } from './operation';

vi.mock('../navigation/router', () => ({ router: {} }));

const message = () => notices.get().toast?.text;

test('once a retry has begun, the user no longer sees that the last try has failed', async () => {
  vi.useFakeTimers();
  loadNewest(() => new Promise(() => {}));
  await vi.advanceTimersByTimeAsync(15_000);
  expect(message()).toBe('Something went wrong');
  expect(await loadNewest(async () => ({ kind: 'ok', data: 'newest' }))).toBe('newest');
  expect(message()).toBeUndefined();
});

test('a request that fails after it has taken too long changes no message', async () => {
  vi.useFakeTimers();
  let answer: (response: PlatformResponse) => void = () => {};
  const read = defineOperation({
    type: 'GET_RECORD',
    request: () => new Promise<PlatformResponse>(resolve => (answer = resolve)),
    pick: () => 'newest',
  });
  const dispatch: Dispatch = (what: unknown) => (typeof what === 'function' ? what(dispatch) : what);
  loadNewest(() => dispatch(read()));
  await vi.advanceTimersByTimeAsync(15_000);
  notify.toast('Saved');
  answer({ status: 404 });
  await vi.advanceTimersByTimeAsync(0);
  expect(message()).toBe('Saved');
});
