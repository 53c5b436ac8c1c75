import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { useNow } from './useNow';

const front = vi.hoisted(() => ({ listeners: new Set<() => void>() }));
vi.mock('./useInFront', () => ({
  onAppStateChange(listener: () => void) {
    front.listeners.add(listener);
    return () => front.listeners.delete(listener);
  },
}));

const drawn: string[] = [];

function Clock() {
  drawn.push(new Date(useNow()).toISOString().slice(11, 19));
  return null;
}

test('all components share one timer, and show the right time at once when the phone wakes up', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.useFakeTimers({
    now: Date.parse('2026-01-15T10:00:40Z'),
    toFake: ['setTimeout', 'clearTimeout', 'Date'],
  });
  let leave = () => {};
  const after = async (happen: () => unknown) => {
    drawn.length = 0;
    await act(async () => void happen());
    return drawn;
  };
  expect(
    await after(() => {
      leave = create(
        <>
          <Clock />
          <Clock />
        </>,
      ).unmount;
    }),
  ).toEqual(['10:00:40', '10:00:40']);
  expect(vi.getTimerCount()).toBe(1);
  expect(await after(() => vi.advanceTimersByTime(19_000))).toEqual([]);
  expect(await after(() => vi.advanceTimersByTime(1000))).toEqual(['10:01:00', '10:01:00']);

  vi.setSystemTime(Date.parse('2026-01-15T12:30:10Z'));
  expect(
    await after(() => {
      for (const listener of front.listeners) listener();
    }),
  ).toEqual(['12:30:10', '12:30:10']);
  expect(await after(() => vi.advanceTimersByTime(50_000))).toEqual(['12:31:00', '12:31:00']);

  await after(leave);
  expect(vi.getTimerCount() + front.listeners.size).toBe(0);
});
