/**
 * Writes the table of the world's countries: `npx tsx scripts/countries.ts`. Run it again after an update
 * of the phone-number package.
 */
import { writeFileSync } from 'node:fs';
import { getCountries, getCountryCallingCode, Metadata } from 'libphonenumber-js/core';
import metadata from 'libphonenumber-js/metadata.min.json' with { type: 'json' };
import type { Country } from '#/core/formats/country';

const names = new Intl.DisplayNames('en', { type: 'region' });

/** Every text of one to five digits. */
const prefixes = [1, 2, 3, 4, 5].flatMap(length =>
  Array.from({ length: 10 ** length }, (_, number) => String(number).padStart(length, '0')),
);

/** For countries that share a dial code: the digits with which their numbers begin. */
function areaCodesOf(iso2: (typeof codes)[number]): string[] {
  const plan = new Metadata(metadata);
  plan.selectNumberingPlan(iso2);
  const pattern = plan.numberingPlan?.leadingDigits();
  return pattern ? prefixes.filter(prefix => new RegExp(`^(?:${pattern})$`).test(prefix)) : [];
}

const codes = getCountries(metadata);

const countryOf = (iso2: (typeof codes)[number]): Country => {
  const dialCode = getCountryCallingCode(iso2, metadata);
  const priority = metadata.country_calling_codes[dialCode]?.indexOf(iso2) ?? 0;
  const areaCodes = priority > 0 ? areaCodesOf(iso2) : [];
  return {
    name: names.of(iso2) ?? iso2,
    iso2: iso2.toLowerCase(),
    dialCode,
    ...(priority > 0 && { priority }),
    ...(areaCodes.length > 0 && { areaCodes }),
  };
};

const countries = codes.map(countryOf).sort((one, other) => (one.name < other.name ? -1 : 1));

writeFileSync(
  'src/core/formats/countries.json',
  `[\n${countries.map(country => `  ${JSON.stringify(country)}`).join(',\n')}\n]\n`,
);
