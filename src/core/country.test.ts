import { expect, test } from 'vitest';
import Countries from './country';

test.each([
  [Countries.getCountryDataByCode('NA'), 'Namibia'],
  [Countries.getCountryDataByCode('mu'), 'Mauritius'],
  [Countries.getCountryDataByCode('zz'), undefined],
  [Countries.getCountryDataByDialCode('+230'), 'Mauritius'],
  [Countries.getCountryDataByDialCode('264'), 'Namibia'],
  // Shared by a good many countries, of which this one is the first by name.
  [Countries.getCountryDataByDialCode('+1'), 'American Samoa'],
  [Countries.getCountryDataByDialCode('+999'), undefined],
])('finds a country by its code (%#)', (country, name) => {
  expect(country?.name).toBe(name);
});

test('lists each country once, by name', () => {
  const countries = Countries.getAll();
  const names = countries.map(({ name }) => name);
  expect(names).toEqual([...new Set(names)].sort());
  expect(names.length).toBeGreaterThan(200);
});
