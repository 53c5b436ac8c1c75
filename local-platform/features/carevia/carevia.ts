import type { Feature } from '../../platform';
import { appointments } from './appointments';
import { booking } from './booking';
import { consultants } from './consultants';
import { signIn } from './signIn';
import { seedTelehealth } from './state';
import { videoRooms } from './videoRooms';

/** A service beside the platform: it signs its own users in and knows them by its own token. */
export const carevia: Feature = platform => {
  platform.seed('carevia', seedTelehealth);
  for (const feature of [signIn, consultants, booking, appointments, videoRooms]) feature(platform);
};
