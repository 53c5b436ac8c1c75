import { AppConfig } from '#/core/platform/config';
import type { CabPickupRequest, CabPlace } from '../records';

const written = ({ name, address }: CabPlace) => `${name} - ${address}`;

export const requestOf = (pickUp: CabPlace, dropOff: CabPlace, appId: unknown): CabPickupRequest => ({
  source: written(pickUp),
  destination: written(dropOff),
  app_id: Number(appId) || AppConfig.APP_ID,
  pickup_latitude: pickUp.latitude,
  pickup_longitude: pickUp.longitude,
  destination_latitude: dropOff.latitude,
  destination_longitude: dropOff.longitude,
});
