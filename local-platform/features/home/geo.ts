import { bare } from '../../answers';
import type { Feature } from '../../platform';

declare module '../../platform' {
  interface PlatformState {
    /** From where the application seems to call: two letters, in upper case. */
    countryCode: string;
  }
}

/** The look-up services for places, which belong to others in a deployment. */
export const geo: Feature = platform => {
  platform.seed('countryCode', () => 'NA');

  platform.get('/geo/json', { auth: false }, () => bare({ countryCode: platform.state.countryCode }));

  platform.post('/local/country', { auth: false }, request => {
    platform.state.countryCode = request.text('countryCode').toUpperCase();
  });
};
