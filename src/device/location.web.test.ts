import { expect, test, vi } from 'vitest';
import { locate, watchLocation } from './location.web.ts';

test('while a watch is running, its last position is returned at once', async () => {
  const here = { coords: { latitude: -22.56, longitude: 17.08, accuracy: 12 } };
  const geolocation = {
    watchPosition: vi.fn(tell => tell(here)),
    getCurrentPosition: vi.fn(),
    clearWatch: vi.fn(),
  };
  vi.stubGlobal('navigator', { geolocation });
  const leave = watchLocation(() => {});
  // A second watch starts and stops, like that of another map. The first one goes on.
  watchLocation(() => {})();
  expect(await locate()).toEqual({ kind: 'ok', position: { lat: -22.56, lng: 17.08, accuracy: 12 } });
  leave();
  locate();
  expect(geolocation.getCurrentPosition).toHaveBeenCalledOnce();
});
