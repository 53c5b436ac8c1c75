import Country, { type Country as CountryData } from '#/core/formats/country';
import { mauritius, namibia } from '#/core/formats/currentCountry';
import { phoneNumberLength, phoneNumberProblem } from '#/core/forms/checks';
import type { NextOfKin, NextOfKinEntry } from '../records';

/** The entries of the form for a friend. */
export interface FriendEntry {
  name: string;
  /** Only `NextOfKinModal` asks for it, and only for new friends. */
  surname: string;
  relationship: string;
  /** The country of the dial code. Neither of the two is sent. */
  iso2: string;
  cellphone_country_code: string;
  contact_number: string;
}

/** The empty form, for a friend in this country. */
export const friendIn = ({ iso2, dialCode }: CountryData): FriendEntry => ({
  name: '',
  surname: '',
  relationship: '',
  iso2,
  cellphone_country_code: `+${dialCode}`,
  contact_number: '',
});

interface Problem {
  title: string;
  message: string;
  /** The first field to correct. */
  field: keyof FriendEntry;
}

const required = ['name', 'surname', 'relationship', 'contact_number'] as const;

/** The number as it is sent. In Namibia, numbers begin with 06 or 08, but many people leave out the zero. */
const numberOf = ({ cellphone_country_code, contact_number }: FriendEntry) =>
  cellphone_country_code === `+${namibia.dialCode}`
    ? contact_number.replace(/^[68]\d{8}$/, '0$&')
    : contact_number;

/** The first mistake in the form. `saved` is the stored friend, whose number is accepted as it is. */
export function problemOf(entry: FriendEntry, hasSurname: boolean, saved?: NextOfKin): Problem | undefined {
  const missing = required.find(field => (hasSurname || field !== 'surname') && !entry[field].trim());
  if (missing) return { title: 'Error', message: 'Please complete all fields.', field: missing };
  if (entry.contact_number === saved?.contact_number) return;
  const { cellphone_country_code: dialCode } = entry;
  // The dial code isn't sent, so the platform would call a foreign number in the wrong country.
  const isForeign = ![namibia, mauritius].some(country => dialCode === `+${country.dialCode}`);
  const message =
    isForeign && dialCode !== saved?.cellphone_country_code
      ? 'Please enter a phone number in Namibia or Mauritius.'
      : phoneNumberProblem(numberOf(entry), dialCode);
  if (message) return { title: 'Invalid Phone Number', message, field: 'contact_number' };
}

export const toRequest = (entry: FriendEntry): NextOfKinEntry => ({
  name: [entry.name, entry.surname]
    .map(part => part.trim())
    .filter(Boolean)
    .join(' '),
  contact_number: numberOf(entry),
  relationship: entry.relationship.trim(),
});

/** Without a dial code from the platform, a number as short as those of Mauritius counts as one of them. */
const countryOf = ({ cellphone_country_code: dialCode, contact_number }: NextOfKin) => {
  if (dialCode) return Country.getCountryDataByDialCode(dialCode) ?? namibia;
  return contact_number.length === phoneNumberLength(`+${mauritius.dialCode}`) ? mauritius : namibia;
};

export const toEntry = (friend: NextOfKin): FriendEntry => ({
  ...friendIn(countryOf(friend)),
  name: friend.name,
  relationship: friend.relationship,
  contact_number: friend.contact_number,
});

/** "081 123 4567"; any other number as it is. */
export const formatPhone = (number: string): string => number.replace(/^(\d{3})(\d{3})(\d{4})$/, '$1 $2 $3');
