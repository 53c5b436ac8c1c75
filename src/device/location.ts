import * as Location from 'expo-location';
import { report } from '#/core/report';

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
  /** How old a position that the device knows already may be, in milliseconds. */
  maximumAge?: number;
}

/** The radius in metres up to which a known position is as good as a new one. */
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

/** In milliseconds. */
const AGAIN_AFTER = 3000;

/**
 * Follows the device, metre by metre, until the returned function is called. Where the user has it turned on or allowed
 * later only, it begins then, and asks nothing a second time.
 */
export function watchLocation(listener: (located: Located) => void): () => void {
  let isOn = true;
  let subscription: Location.LocationSubscription | undefined;
  const tell = (located: Located) => {
    if (isOn) listener(located);
  };

  async function follow(mayShowUserSettingsDialog: boolean) {
    subscription = await Location.watchPositionAsync(
      { accuracy: Location.Accuracy.High, distanceInterval: 1, mayShowUserSettingsDialog },
      position => tell(found(position)),
      reason => giveUp(failed(new Error(reason))),
    );
    if (!isOn) subscription.remove();
    return true;
  }

  async function giveUp(located: Located) {
    tell(located);
    subscription?.remove();
    let isFollowed = false;
    while (isOn && !isFollowed) {
      await new Promise(resolve => setTimeout(resolve, AGAIN_AFTER));
      const { granted } = await Location.getForegroundPermissionsAsync();
      isFollowed = isOn && granted && (await follow(false).catch(() => false));
    }
  }

  async function start() {
    const refusal = await askPermission();
    if (refusal) giveUp(refusal);
    else await follow(true);
  }
  start().catch(failure => giveUp(failed(failure)));

  return () => {
    isOn = false;
    subscription?.remove();
  };
}
