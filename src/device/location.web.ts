import { report } from '#/core/notices/report';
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

/**
 * The number of running watches, and their newest position. While one runs, browsers may answer `getCurrentPosition`
 * only when the device moves, so `locate` returns this position.
 */
let watchCount = 0;
let newest: GeolocationPosition | undefined;

export function locate({ timeout = 15_000, maximumAge = 10_000 }: LocateOptions = {}): Promise<Located> {
  if (newest) return Promise.resolve(found(newest));
  return new Promise(resolve => {
    navigator.geolocation.getCurrentPosition(
      position => resolve(found(position)),
      error => resolve(failed(error)),
      { enableHighAccuracy: true, timeout, maximumAge },
    );
  });
}

/** In milliseconds, between two checks of the permission. */
const RETRY_DELAY = 3000;

/** Checks the permission without asking the user. False in browsers that don't report it. */
async function isAllowed(): Promise<boolean> {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => null);
  return permission?.state === 'granted';
}

/** In browsers only a refusal ends a watch. Once the user has allowed the location, a new watch starts. */
export function watchLocation(listener: (located: Located) => void): () => void {
  let watch = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOn = true;
  let isRefused = false;

  function follow() {
    watch = navigator.geolocation.watchPosition(
      position => {
        newest = position;
        isRefused = false;
        listener(found(position));
      },
      error => {
        newest = undefined;
        const located = failed(error);
        if (located.kind === 'refused') waitUntilAllowed();
        // Report a refusal once: if the device refuses and not the browser, each new watch fails again.
        if (!isRefused) listener(located);
        isRefused = located.kind === 'refused';
      },
      { enableHighAccuracy: true },
    );
  }

  function waitUntilAllowed() {
    navigator.geolocation.clearWatch(watch);
    timer = setTimeout(async () => {
      const isNowAllowed = await isAllowed();
      if (!isOn) return;
      if (isNowAllowed) follow();
      else waitUntilAllowed();
    }, RETRY_DELAY);
  }

  watchCount += 1;
  follow();
  return () => {
    isOn = false;
    watchCount -= 1;
    if (!watchCount) newest = undefined;
    clearTimeout(timer);
    navigator.geolocation.clearWatch(watch);
  };
}
