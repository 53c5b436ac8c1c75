import Country from '#/core/formats/country';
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

export const nobody: FriendEntry = {
  name: '',
  surname: '',
  relationship: '',
  iso2: namibia.iso2,
  cellphone_country_code: `+${namibia.dialCode}`,
  contact_number: '',
};

interface Problem {
  title: string;
  message: string;
  /** The first field to correct. */
  field: keyof FriendEntry;
}

const required = ['name', 'surname', 'relationship', 'contact_number'] as const;

/** The first mistake in the form. `saved` is the stored friend, whose number is accepted as it is. */
export function problemOf(entry: FriendEntry, hasSurname: boolean, saved?: NextOfKin): Problem | undefined {
  const missing = required.find(field => (hasSurname || field !== 'surname') && !entry[field].trim());
  if (missing) return { title: 'Error', message: 'Please complete all fields.', field: missing };
  if (entry.contact_number === saved?.contact_number) return;
  const message = phoneNumberProblem(entry.contact_number, entry.cellphone_country_code);
  if (message) return { title: 'Invalid Phone Number', message, field: 'contact_number' };
}

export const toRequest = ({ name, surname, contact_number, relationship }: FriendEntry): NextOfKinEntry => ({
  name: [name, surname]
    .map(part => part.trim())
    .filter(Boolean)
    .join(' '),
  contact_number,
  relationship: relationship.trim(),
});

/** Without a dial code from the platform, a number as short as those of Mauritius counts as one of them. */
const countryOf = ({ cellphone_country_code: dialCode, contact_number }: NextOfKin) => {
  if (dialCode) return Country.getCountryDataByDialCode(dialCode) ?? namibia;
  return contact_number.length === phoneNumberLength(`+${mauritius.dialCode}`) ? mauritius : namibia;
};

export function toEntry(friend: NextOfKin): FriendEntry {
  const { iso2, dialCode } = countryOf(friend);
  return {
    ...nobody,
    name: friend.name,
    relationship: friend.relationship,
    iso2,
    cellphone_country_code: `+${dialCode}`,
    contact_number: friend.contact_number,
  };
}

/** "081 123 4567"; any other number as it is. */
export const formatPhone = (number: string): string => number.replace(/^(\d{3})(\d{3})(\d{4})$/, '$1 $2 $3');
