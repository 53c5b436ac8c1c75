import type { NextOfKin, NextOfKinEntry } from '../records';

/** What the form of a friend holds. */
export interface FriendEntry {
  name: string;
  /** Asked for in one of the two forms, when a friend is added. */
  surname: string;
  relationship: string;
  /** The country of the dial code, which isn't sent. */
  iso2: string;
  cellphone_country_code: string;
  contact_number: string;
}

export const nobody: FriendEntry = {
  name: '',
  surname: '',
  relationship: '',
  iso2: 'na',
  cellphone_country_code: '+264',
  contact_number: '',
};

export const NUMBER_LENGTH = 10;

interface Problem {
  title: string;
  message: string;
  /** The first field to correct. */
  field: keyof FriendEntry;
}

const required = ['name', 'surname', 'relationship', 'contact_number'] as const;

/** What keeps a friend from being saved. */
export function problemOf(entry: FriendEntry, hasSurname: boolean): Problem | undefined {
  const missing = required.find(field => (hasSurname || field !== 'surname') && !entry[field].trim());
  if (missing) return { title: 'Error', message: 'Please complete all fields.', field: missing };
  if (entry.contact_number.length !== NUMBER_LENGTH) {
    const message = 'Phone number must be 10 digits.';
    return { title: 'Invalid Phone Number', message, field: 'contact_number' };
  }
}

export const toRequest = ({ name, surname, contact_number, relationship }: FriendEntry): NextOfKinEntry => ({
  name: [name, surname]
    .map(part => part.trim())
    .filter(Boolean)
    .join(' '),
  contact_number,
  relationship: relationship.trim(),
});

export const toEntry = (friend: NextOfKin): FriendEntry => ({
  ...nobody,
  name: friend.name,
  relationship: friend.relationship,
  cellphone_country_code: friend.cellphone_country_code || nobody.cellphone_country_code,
  contact_number: friend.contact_number,
});

/** "081 123 4567"; any other number as it is. */
export const formatPhone = (number: string): string => number.replace(/^(\d{3})(\d{3})(\d{4})$/, '$1 $2 $3');
