import type { Phone } from '#/components/fields/PhoneField';
import type { Country } from '#/core/formats/country';

/** What a user signs in with: the phone number or the e-mail address, as `option` says. */
export interface UserName {
  option: 'number' | 'email';
  phone: Phone;
  email: string;
}

export const isEmail = (text: string): boolean => /\S+@\S+\.\S+/.test(text);

/** The user name in the platform's format; empty while it is incomplete. */
export function userNameOf({ option, phone, email }: UserName): string {
  if (option === 'email') return isEmail(email) ? email.trim() : '';
  return phone.number && phone.dialCode + phone.number;
}

type DialCode = Pick<Country, 'iso2' | 'dialCode'>;

/** An empty phone number with a country's dial code. */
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
