import * as Location from 'expo-location';
import { report } from '#/core/notices/report';

interface Position {
  lat: number;
  lng: number;
  /** The radius in metres within which the device is. */
  accuracy: number;
}

export type Located =
  | { kind: 'ok'; position: Position }
  /** The user doesn't allow it; `forGood` when the system won't ask again. */
  | { kind: 'refused'; forGood: boolean }
  | { kind: 'failed' };

export interface LocateOptions {
  /** In milliseconds. */
  timeout?: number;
  /** The maximum age of a position that the device already knows, in milliseconds. */
  maximumAge?: number;
}

/** In metres: a known position must be at least this accurate, otherwise a new one is requested. */
const GOOD_ENOUGH = 100;

const found = ({ coords }: Location.LocationObject): Located => ({
  kind: 'ok',
  position: { lat: coords.latitude, lng: coords.longitude, accuracy: coords.accuracy ?? 0 },
});

function failed(failure: unknown): Located {
  report(failure, { operation: 'locate' });
  return { kind: 'failed' };
}

async function askPermission(): Promise<Located | null> {
  const { granted, canAskAgain } = await Location.requestForegroundPermissionsAsync();
  return granted ? null : { kind: 'refused', forGood: !canAskAgain };
}

function within<Value>(time: number, work: Promise<Value>): Promise<Value> {
  const timeout = new Promise<never>((_, reject) => {
    setTimeout(() => reject(new Error('No position in time')), time);
  });
  return Promise.race([work, timeout]);
}

/** Where the device is now. Asks for the permission when it has to. */
export async function locate({
  timeout = 15_000,
  maximumAge = 10_000,
}: LocateOptions = {}): Promise<Located> {
  try {
    const refusal = await askPermission();
    if (refusal) return refusal;
    const known = await Location.getLastKnownPositionAsync({
      maxAge: maximumAge,
      requiredAccuracy: GOOD_ENOUGH,
    });
    const options = { accuracy: Location.Accuracy.High };
    return found(known ?? (await within(timeout, Location.getCurrentPositionAsync(options))));
  } catch (failure) {
    return failed(failure);
  }
}

/** In milliseconds, from a failure to the next attempt. */
const RETRY_DELAY = 3000;

/** Checks permission and settings without asking the user. */
async function canBeFollowed(): Promise<boolean> {
  const { granted } = await Location.getForegroundPermissionsAsync();
  return granted && (await Location.hasServicesEnabledAsync());
}

/**
 * Reports the device's position after each metre, until the returned function is called. If the user
 * turns the location on or allows it only later, reporting starts then. The user is asked only once.
 */
export function watchLocation(listener: (located: Located) => void): () => void {
  let isOn = true;
  let isLost = false;
  let end = (_reason?: string) => {};

  const tell = (located: Located) => {
    if (!isOn) return;
    isLost = located.kind !== 'ok';
    listener(located);
  };

  /** Runs until the caller stops listening. If the device ends the watch before, this throws. */
  async function follow(mayShowUserSettingsDialog: boolean) {
    const ended = new Promise<string | undefined>(resolve => {
      end = resolve;
    });
    const subscription = await Location.watchPositionAsync(
      { accuracy: Location.Accuracy.High, distanceInterval: 1, mayShowUserSettingsDialog },
      position => tell(found(position)),
      end,
    );
    const reason = isOn ? await ended : undefined;
    subscription.remove();
    if (isOn) throw new Error(reason);
  }

  async function start() {
    const refusal = await askPermission();
    if (refusal) tell(refusal);
    else await follow(true);
  }

  async function tryAgain() {
    if (await canBeFollowed()) await follow(false);
  }

  /** Runs one attempt after the other, so that there are never two watches at once. */
  async function watchUntilStopped() {
    let next = start;
    while (isOn) {
      // Repeated failures are reported only once.
      await next().catch(failure => isOn && !isLost && tell(failed(failure)));
      next = tryAgain;
      if (isOn) await new Promise(resolve => setTimeout(resolve, RETRY_DELAY));
    }
  }
  watchUntilStopped();

  return () => {
    isOn = false;
    end();
  };
}
