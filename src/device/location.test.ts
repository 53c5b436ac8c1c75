import { afterEach, expect, test, vi } from 'vitest';

const here = { coords: { latitude: -22.56, longitude: 17.08, accuracy: 12 } };
const service = {
  Accuracy: { High: 4 },
  requestForegroundPermissionsAsync: vi.fn(async () => ({ granted: true, canAskAgain: true })),
  getForegroundPermissionsAsync: vi.fn(async () => ({ granted: true })),
  getLastKnownPositionAsync: vi.fn(async () => null),
  getCurrentPositionAsync: vi.fn(async () => here),
  watchPositionAsync: vi.fn(),
};
vi.mock('expo-location', () => service);
const { locate, watchLocation } = await import('./location.ts');

afterEach(() => vi.useRealTimers());

test('a position, a refusal and a device that finds none are told apart', async () => {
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

test('a watch that is stopped before it has begun ends all the same', async () => {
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

test('a device whose location is turned on later is followed from then on', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const listener = vi.fn();
  service.watchPositionAsync
    .mockRejectedValueOnce(new Error('Location is off'))
    .mockImplementationOnce(async (_options, tell) => {
      tell(here);
      return { remove: vi.fn() };
    });
  const leave = watchLocation(listener);
  await vi.advanceTimersByTimeAsync(3000);
  expect(listener.mock.calls.map(([{ kind }]) => kind)).toEqual(['failed', 'ok']);
  leave();
});
