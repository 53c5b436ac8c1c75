import { AppConfig } from '../platform/config';
import { HttpClient } from '../platform/http';
import type { Country } from './country';

export const namibia: Country = { name: 'Namibia', iso2: 'na', dialCode: '264' };
export const mauritius: Country = { name: 'Mauritius', iso2: 'mu', dialCode: '230' };

/** Guesses the user's country by the IP address, to preset the dial code. Mauritius, unless it is Namibia. */
export const fetchCurrentCountry = (): Promise<Country> =>
  HttpClient.get(`${AppConfig.GEO_URL}/json`).then(
    ({ body }) => (body?.countryCode === 'NA' ? namibia : mauritius),
    () => mauritius,
  );
