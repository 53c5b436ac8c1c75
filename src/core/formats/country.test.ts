import { expect, test } from 'vitest';
import Countries from './country';
import { countryList } from './countryList';

test.each([
  [Countries.getCountryDataByCode('NA'), 'Namibia'],
  [Countries.getCountryDataByCode('mu'), 'Mauritius'],
  [Countries.getCountryDataByCode('zz'), undefined],
  [Countries.getCountryDataByDialCode('+230'), 'Mauritius'],
  [Countries.getCountryDataByDialCode('264'), 'Namibia'],
  // Many countries share this code, and American Samoa is the first of them by name.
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

test('tells countries that share a dialling code apart', () => {
  const codes = Countries.getCountryCodes();
  expect(codes[264]).toEqual(['na']);
  expect(codes[1]?.slice(0, 2)).toEqual(['us', 'ag']);
  expect(codes[1684]).toEqual(['as']);
});

test('the ids of the countries in the list never change', () => {
  const numbers = [1, 71, 117, 128, 137, 167, 179, 190, 199];
  expect(numbers.map(number => countryList.find(({ id }) => id === number)?.value)).toEqual([
    'Afghanistan',
    'Great Britain',
    'Mauritius',
    'Namibia',
    'Pacific Islands',
    'South Africa',
    'Netherlands',
    'United States of America (USA)',
    'Zimbabwe',
  ]);
});
