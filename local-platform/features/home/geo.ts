import type { Feature } from '../../platform';
import { withoutSuccessField } from '../../responses';

declare module '../../platform' {
  interface PlatformState {
    /** The country from which the caller seems to come: a two-letter code in upper case. */
    countryCode: string;
  }
}

/** Returns the caller's country. In production a service of another company does this. */
export const geo: Feature = platform => {
  platform.seed('countryCode', () => 'NA');

  platform.get('/geo/json', { auth: false }, () =>
    withoutSuccessField({ countryCode: platform.state.countryCode }),
  );

  platform.post('/local/country', { auth: false }, request => {
    platform.state.countryCode = request.text('countryCode').toUpperCase();
  });
};
