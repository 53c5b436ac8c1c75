import { report } from '#/core/report';
import type { Located, LocateOptions } from './location';

const found = ({ coords }: GeolocationPosition): Located => ({
  kind: 'ok',
  position: { lat: coords.latitude, lng: coords.longitude, accuracy: coords.accuracy },
});

function failed({ code, message }: GeolocationPositionError): Located {
  // A browser remembers a refusal until the user changes it in the settings.
  if (code === GeolocationPositionError.PERMISSION_DENIED) return { kind: 'refused', forGood: true };
  report(new Error(message), { operation: 'locate' });
  return { kind: 'failed' };
}

export function locate({ timeout = 15_000, maximumAge = 10_000 }: LocateOptions = {}): Promise<Located> {
  return new Promise(resolve => {
    navigator.geolocation.getCurrentPosition(
      position => resolve(found(position)),
      error => resolve(failed(error)),
      { enableHighAccuracy: true, timeout, maximumAge },
    );
  });
}

export function watchLocation(listener: (located: Located) => void): () => void {
  const watch = navigator.geolocation.watchPosition(
    position => listener(found(position)),
    error => listener(failed(error)),
    { enableHighAccuracy: true },
  );
  return () => navigator.geolocation.clearWatch(watch);
}
