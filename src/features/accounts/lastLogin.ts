import CountryInstance from '#/core/formats/country';
import { mauritius } from '#/core/formats/currentCountry';
import { removeNonNumber } from '#/core/forms/checks';
import { storage } from '#/core/storage/storage';
import type { UserName } from './userName';

/** Stores the phone number or e-mail address for the next sign-in, never the password. */
export const rememberLogin = ({ option, phone, email }: UserName): Promise<void> =>
  storage.write(
    'lastLoginInfo',
    option === 'number'
      ? { email: '', phoneNumber: phone.number, cellphone_country_code: phone.dialCode }
      : { email: email.trim(), phoneNumber: '', cellphone_country_code: `+${mauritius.dialCode}` },
  );

export async function readLastLogin(): Promise<Partial<UserName>> {
  const stored = await storage.read('lastLoginInfo');
  if (!stored) return {};
  const { email = '', phoneNumber, cellphone_country_code } = stored;
  // Old versions of the app stored the password too: remove it.
  if ('password' in stored)
    await storage.write('lastLoginInfo', { email, phoneNumber, cellphone_country_code });
  if (!phoneNumber || !cellphone_country_code) return { email };
  const country = CountryInstance.getCountryDataByDialCode(cellphone_country_code);
  const phone = {
    iso2: country?.iso2 ?? '',
    dialCode: cellphone_country_code,
    // Old versions of the app stored the number as it was typed.
    number: removeNonNumber(phoneNumber),
  };
  return { email, phone };
}
