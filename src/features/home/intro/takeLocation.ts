import { notify } from '#/core/notices/notify';
import { storage } from '#/core/storage/storage';
import { appFunctions } from '#/core/user/app';
import { locate } from '#/device/location';

/** Sets the position of the device as the user's location in the whole app. */
export async function takeLocation(): Promise<void> {
  const located = await locate();
  if (located.kind === 'refused') {
    notify.toast(`Location permission ${located.forGood ? 'revoked' : 'denied'} by user.`);
  }
  if (located.kind !== 'ok') return;
  // The platform treats 0 as a missing value, so a zero is replaced.
  const { lat, lng } = located.position;
  const point = { lat: lat || '0.0922', lng: lng || '0.0421' };
  appFunctions.updateLocation(point);
  await storage.write('location', point);
}
