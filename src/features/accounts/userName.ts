import type { Phone } from '#/components/fields/PhoneField';
import type { Country } from '#/core/country';

/** What a user signs in with: a number or an address, by the chosen option. */
export interface UserName {
  option: 'number' | 'email';
  phone: Phone;
  email: string;
}

export const isEmail = (text: string): boolean => /\S+@\S+\.\S+/.test(text);

/** As the platform knows it; empty while it is incomplete. */
export function userNameOf({ option, phone, email }: UserName): string {
  if (option === 'email') return isEmail(email) ? email.trim() : '';
  return phone.number && phone.dialCode + phone.number;
}

type DialCode = Pick<Country, 'iso2' | 'dialCode'>;

/** A number to be typed, with the dial code of a country. */
export const phoneIn = ({ iso2, dialCode }: DialCode): Phone => ({
  iso2,
  dialCode: `+${dialCode}`,
  number: '',
});

export const emptyUserName = (country: DialCode): UserName => ({
  option: 'number',
  phone: phoneIn(country),
  email: '',
});
