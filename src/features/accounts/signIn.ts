import { appFunctions } from '#/core/app';
import CountryInstance from '#/core/country';
import { mauritius } from '#/core/currentCountry';
import type { Account } from '#/core/records';
import { report } from '#/core/report';
import { type StorageKey, type Stored, storage } from '#/core/storage';
import type { UserName } from './userName';

/** A device that can't store something is no reason to stop: the user only has to enter it again one day. */
export async function remember<Key extends StorageKey>(key: Key, value: Stored[Key]): Promise<void> {
  await storage.write(key, value).catch(failure => report(failure, { operation: `write ${key}` }));
}

/** Makes `account` the signed-in user, on the device and on every screen. */
export async function startSession({ account, token }: { account: Account; token: string }): Promise<void> {
  await keepAccount(account);
  await remember('token', token);
  appFunctions.updateToken(token);
}

/** For a record that the platform has just sent. */
export async function keepAccount(account: Account): Promise<void> {
  await remember('account', account);
  appFunctions.updateAccount(account);
}

/** What the next sign-in starts with: the number or the address of this one, never the password. */
export const rememberLogin = ({ option, phone, email }: UserName): Promise<void> =>
  remember(
    'lastLoginInfo',
    option === 'number'
      ? { email: '', phoneNumber: phone.number, cellphone_country_code: phone.dialCode }
      : { email: email.trim(), phoneNumber: '', cellphone_country_code: `+${mauritius.dialCode}` },
  );

export async function readLastLogin(): Promise<Partial<UserName>> {
  const stored = await storage.read('lastLoginInfo');
  if (!stored) return {};
  const { email = '', phoneNumber, cellphone_country_code } = stored;
  // Old versions kept the password too.
  if ('password' in stored) await remember('lastLoginInfo', { email, phoneNumber, cellphone_country_code });
  if (!phoneNumber || !cellphone_country_code) return { email };
  const country = CountryInstance.getCountryDataByDialCode(cellphone_country_code);
  const phone = { iso2: country?.iso2 ?? '', dialCode: cellphone_country_code, number: phoneNumber };
  return { email, phone };
}
