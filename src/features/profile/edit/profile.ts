import { phoneNumberProblem } from '#/core/checks';
import { mauritius, namibia } from '#/core/currentCountry';
import { textOf } from '#/core/read';
import type { Account } from '#/core/records';
import type { ProfileUpdateRequest } from '../records';

/** What the form of a profile holds. */
export interface ProfileEntry {
  name: string;
  last_name: string;
  email: string;
  /** With its "+". */
  cellphone_country_code: string;
  cellphone: string;
  gender: 'M' | 'F' | null;
  /** "2021-02-28"; empty where none is known. */
  date_of_birth: string;
  location_id: number | null;
  locationName: string;
}

/** How the platform writes that no date is known. */
const NO_DATE = '0000-00-00';

export const toEntry = (account: Account): ProfileEntry => ({
  name: textOf(account.name),
  last_name: textOf(account.last_name),
  email: textOf(account.email),
  cellphone_country_code: textOf(account.cellphone_country_code) || '+264',
  cellphone: textOf(account.cellphone),
  gender: account.gender ?? null,
  date_of_birth: account.date_of_birth === NO_DATE ? '' : textOf(account.date_of_birth),
  location_id: account.location_id ?? null,
  locationName: textOf(account.location_name),
});

/** Accounts hold numbers without the zero that users write. */
const withoutZero = (cellphone: string) => cellphone.replace(/^0/, '');

/**
 * A number as long as the one that is kept is as good, and any other counts as it is written, with or without its zero.
 * A wrong one is told and saved all the same: other countries have lengths of their own.
 */
export function numberProblem(entry: ProfileEntry, saved: ProfileEntry): string | undefined {
  const dialCode = entry.cellphone_country_code;
  const number = withoutZero(entry.cellphone);
  const isAsLong = number.length === withoutZero(saved.cellphone).length;
  if (isAsLong && dialCode === saved.cellphone_country_code) return;
  // In other countries a number may be as long without a zero.
  if (dialCode !== `+${namibia.dialCode}` && !phoneNumberProblem(number, dialCode)) return;
  return phoneNumberProblem(dialCode === `+${mauritius.dialCode}` ? number : `0${number}`, dialCode);
}

export const toRequest = (user_id: number, entry: ProfileEntry, password = ''): ProfileUpdateRequest => {
  const { locationName, cellphone, date_of_birth, ...rest } = entry;
  return {
    user_id,
    ...rest,
    date_of_birth: date_of_birth || NO_DATE,
    password: password || null,
    cellphone: withoutZero(cellphone),
  };
};

/**
 * The answer to a saved profile, without taking back a photo that was changed while it was on its way: `before` is
 * the account as it was sent, `now` as it is.
 */
export const withNewerPhoto = (saved: Account, before: Account, now: Account | null): Account =>
  now && now.image_name !== before.image_name
    ? { ...saved, image_name: now.image_name, img_url: now.img_url }
    : saved;
