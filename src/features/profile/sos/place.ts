import { notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { type Located, watchLocation } from '#/device/location';
import type { SosTriggerRequest } from '../records';

type Place = Pick<SosTriggerRequest, 'latitude' | 'longitude' | 'accuracy'>;

const unknown: Place = { latitude: null, longitude: null, accuracy: 0 };

/** The user's location while it is followed, else unknown: an old one would send help to the wrong place. */
export const place = observable(unknown);

function keep(located: Located) {
  if (located.kind === 'refused') notify.toast('Location permission denied');
  if (located.kind !== 'ok') return;
  const { lat, lng, accuracy } = located.position;
  place.set({ latitude: lat, longitude: lng, accuracy: accuracy.toFixed(2) });
}

const followers = new Set<object>();
let stop: (() => void) | undefined;

/** Follows the user's location until the returned function is called. All followers share one watch. */
export function followPlace(): () => void {
  const follower = {};
  followers.add(follower);
  stop ??= watchLocation(keep);
  return () => {
    followers.delete(follower);
    if (followers.size) return;
    stop?.();
    stop = undefined;
    place.set(unknown);
  };
}

/** The accuracy of the location from 0 to 100: one less for each metre that it may be off. */
export function accuracyInPercent({ latitude, accuracy }: Place): number {
  return latitude === null ? 0 : Math.round(Math.min(100, Math.max(0, 100 - Number(accuracy))));
}
