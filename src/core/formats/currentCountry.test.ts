import { afterEach, expect, test, vi } from 'vitest';
import Countries from './country';
import { fetchCurrentCountry } from './currentCountry';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['na', () => Response.json({ countryCode: 'NA' })],
  ['mu', () => Response.json({ countryCode: 'ZA' })],
  ['mu', () => new Response('<html>')],
  ['mu', () => Promise.reject(new TypeError('Failed to fetch'))],
])('the guessed country is %s (%#)', async (code, answer) => {
  vi.stubGlobal('fetch', async () => answer());
  expect(await fetchCurrentCountry()).toEqual(Countries.getCountryDataByCode(code));
});
