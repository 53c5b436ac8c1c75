import { afterEach, expect, test, vi } from 'vitest';

const here = { coords: { latitude: -22.56, longitude: 17.08, accuracy: 12 } };
const service = {
  Accuracy: { High: 4 },
  requestForegroundPermissionsAsync: vi.fn(async () => ({ granted: true, canAskAgain: true })),
  getForegroundPermissionsAsync: vi.fn(async () => ({ granted: true })),
  hasServicesEnabledAsync: vi.fn(async () => true),
  getLastKnownPositionAsync: vi.fn(async () => null),
  getCurrentPositionAsync: vi.fn(async () => here),
  watchPositionAsync: vi.fn(),
};
vi.mock('expo-location', () => service);
const { locate, watchLocation } = await import('./location.ts');

afterEach(() => vi.useRealTimers());

test('returns a position, a refusal or, after a timeout, a failure', async () => {
  expect(await locate()).toEqual({ kind: 'ok', position: { lat: -22.56, lng: 17.08, accuracy: 12 } });

  service.requestForegroundPermissionsAsync.mockResolvedValueOnce({ granted: false, canAskAgain: false });
  expect(await locate()).toEqual({ kind: 'refused', forGood: true });

  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  service.getCurrentPositionAsync.mockReturnValueOnce(new Promise(() => {}));
  const locating = locate({ timeout: 15_000 });
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await locating).toEqual({ kind: 'failed' });
});

test('a watch that is stopped before it has started is removed and reports nothing', async () => {
  const remove = vi.fn();
  const listener = vi.fn();
  service.watchPositionAsync.mockImplementationOnce(async (_options, tell) => {
    tell(here);
    return { remove };
  });
  watchLocation(listener)();
  await vi.waitFor(() => expect(remove).toHaveBeenCalledOnce());
  expect(listener).not.toHaveBeenCalled();
});

/** A mocked phone. `told` has what the listener got, `held` counts the open watches and can break one off. */
function phone() {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  service.requestForegroundPermissionsAsync.mockClear();
  const told: string[] = [];
  const held = { watches: 0, breakOff: (_reason: string) => {} };
  service.watchPositionAsync.mockReset().mockImplementation(async (_options, tell, breakOff) => {
    held.watches += 1;
    held.breakOff = breakOff;
    tell(here);
    return { remove: () => (held.watches -= 1) };
  });
  return { told, held, follow: () => watchLocation(({ kind }) => told.push(kind)) };
}

test.each([
  [
    'allowed',
    'refused',
    () => {
      service.requestForegroundPermissionsAsync.mockResolvedValueOnce({ granted: false, canAskAgain: true });
      service.getForegroundPermissionsAsync.mockResolvedValueOnce({ granted: false });
    },
  ],
  [
    'turned on',
    'failed',
    () => {
      service.watchPositionAsync.mockRejectedValueOnce(new Error('Location is off'));
      service.hasServicesEnabledAsync.mockResolvedValueOnce(false);
    },
  ],
])(
  'if the location is %s later, the watch starts then, without asking the user again',
  async (_, first, prepare) => {
    const { told, held, follow } = phone();
    prepare();
    const leave = follow();
    await vi.advanceTimersByTimeAsync(3000);
    expect(told).toEqual([first]);
    await vi.advanceTimersByTimeAsync(3000);
    expect(told).toEqual([first, 'ok']);
    expect(service.requestForegroundPermissionsAsync).toHaveBeenCalledOnce();
    expect(service.watchPositionAsync.mock.lastCall?.[0]).toMatchObject({ mayShowUserSettingsDialog: false });
    leave();
    await vi.runAllTimersAsync();
    expect(held.watches).toBe(0);
  },
);

test('a watch that breaks off is started again, unless the caller has stopped it', async () => {
  const { told, held, follow } = phone();
  const leave = follow();
  await vi.advanceTimersByTimeAsync(0);
  held.breakOff('No signal');
  await vi.advanceTimersByTimeAsync(10_000);
  expect(told).toEqual(['ok', 'failed', 'ok']);
  expect(held.watches).toBe(1);
  held.breakOff('No signal');
  leave();
  await vi.runAllTimersAsync();
  expect([held.watches, service.watchPositionAsync.mock.calls.length]).toEqual([0, 2]);
});
