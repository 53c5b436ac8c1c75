import type { Feature } from '../../platform';
import { appointments } from './appointments';
import { booking } from './booking';
import { consultants } from './consultants';
import { signIn } from './signIn';
import { seedTelehealth } from './state';
import { videoRooms } from './videoRooms';

/** The telehealth service. It is separate from the platform and has its own users, sign-in and tokens. */
export const carevia: Feature = platform => {
  platform.seed('carevia', seedTelehealth);
  for (const feature of [signIn, consultants, booking, appointments, videoRooms]) feature(platform);
};
