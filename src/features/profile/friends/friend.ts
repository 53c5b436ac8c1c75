import type { Phone } from '#/components/fields/PhoneField';
import Country, { type Country as CountryData } from '#/core/formats/country';
import { mauritius, namibia } from '#/core/formats/currentCountry';
import { phoneNumberProblem } from '#/core/forms/checks';
import { isEquivalent } from '#/core/forms/draft';
import type { NextOfKin, NextOfKinEntry } from '../records';

/** The entries of the form for a friend. */
export interface FriendEntry {
  name: string;
  /** Only `NextOfKinModal` asks for it, and only for new friends. */
  surname: string;
  relationship: string;
  /** Only the number is sent. */
  phone: Phone;
}

const NAMIBIA = `+${namibia.dialCode}`;
const MAURITIUS = `+${mauritius.dialCode}`;

/** The empty form, for a friend in this country. */
export const friendIn = ({ iso2, dialCode }: CountryData): FriendEntry => ({
  name: '',
  surname: '',
  relationship: '',
  phone: { iso2, dialCode: `+${dialCode}`, number: '' },
});

interface Problem {
  title: string;
  message: string;
  /** The first field to correct. */
  field: keyof FriendEntry;
}

const required = ['name', 'surname', 'relationship', 'phone'] as const;

/** The number as it is sent. In Namibia many people leave out the leading zero. */
const numberOf = ({ dialCode, number }: Phone) =>
  dialCode === NAMIBIA ? number.replace(/^[68]\d{8}$/, '0$&') : number;

/** The dial code isn't sent, so the platform would call a foreign number in the wrong country. */
function phoneProblem(phone: Phone, saved?: Phone): string | undefined {
  const { dialCode } = phone;
  if (![NAMIBIA, MAURITIUS, saved?.dialCode].includes(dialCode))
    return 'Please enter a phone number in Namibia or Mauritius.';
  return phoneNumberProblem(numberOf(phone), dialCode);
}

/** The first mistake in the form. `saved` is the stored friend, whose number is accepted as it is. */
export function problemOf(entry: FriendEntry, hasSurname: boolean, saved?: NextOfKin): Problem | undefined {
  const { phone } = entry;
  const texts = { ...entry, phone: phone.number };
  const missing = required.find(field => (hasSurname || field !== 'surname') && !texts[field].trim());
  if (missing) return { title: 'Error', message: 'Please complete all fields.', field: missing };
  const savedPhone = saved && toEntry(saved).phone;
  if (isEquivalent(phone, savedPhone)) return;
  const message = phoneProblem(phone, savedPhone);
  if (message) return { title: 'Invalid Phone Number', message, field: 'phone' };
}

export const toRequest = (entry: FriendEntry): NextOfKinEntry => ({
  name: [entry.name, entry.surname]
    .map(part => part.trim())
    .filter(Boolean)
    .join(' '),
  contact_number: numberOf(entry.phone),
  relationship: entry.relationship.trim(),
});

/** The platform's dial code may be missing or wrong. Numbers in Mauritius have eight digits, those in Namibia more. */
const countryOf = ({ cellphone_country_code = '', contact_number }: NextOfKin) => {
  const country = Country.getCountryDataByDialCode(cellphone_country_code) ?? namibia;
  return country.dialCode === namibia.dialCode && /^[1-9]\d{7}$/.test(contact_number) ? mauritius : country;
};

export function toEntry(friend: NextOfKin): FriendEntry {
  const { phone, ...nobody } = friendIn(countryOf(friend));
  return {
    ...nobody,
    name: friend.name,
    relationship: friend.relationship,
    phone: { ...phone, number: friend.contact_number },
  };
}

/** "081 123 4567"; any other number as it is. */
export const formatPhone = (number: string): string => number.replace(/^(\d{3})(\d{3})(\d{4})$/, '$1 $2 $3');
