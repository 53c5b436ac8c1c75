import type { Phone } from '#/components/fields/PhoneField';
import { mauritius, namibia } from '#/core/formats/currentCountry';
import { phoneNumberProblem } from '#/core/forms/checks';
import { textOf } from '#/core/platform/read';
import type { Account } from '#/core/platform/records';
import type { ProfileUpdateRequest } from '../records';

/** The entries of the profile form. */
export interface ProfileEntry {
  name: string;
  last_name: string;
  email: string;
  /** The dial code has a "+", such as "+264". */
  phone: Pick<Phone, 'dialCode' | 'number'>;
  gender: 'M' | 'F' | null;
  /** "2021-02-28"; empty if unknown. */
  date_of_birth: string;
  location_id: number | null;
  locationName: string;
}

/** The platform's value for an unknown date. */
const NO_DATE = '0000-00-00';

export const toEntry = (account: Account): ProfileEntry => ({
  name: textOf(account.name),
  last_name: textOf(account.last_name),
  email: textOf(account.email),
  phone: {
    dialCode: textOf(account.cellphone_country_code) || '+264',
    number: textOf(account.cellphone),
  },
  gender: account.gender ?? null,
  date_of_birth: account.date_of_birth === NO_DATE ? '' : textOf(account.date_of_birth),
  location_id: account.location_id ?? null,
  locationName: textOf(account.location_name),
});

/** The platform stores numbers without the leading zero that users type. */
const withoutZero = (number: string) => number.replace(/^0/, '');

type PhoneEntry = ProfileEntry['phone'];

/** Landline numbers that are shorter than mobile ones, in the countries where the length of a number is certain. */
const landlines: Record<string, RegExp> = { '+264': /^6[1-7]\d{6}$/, '+230': /^[2-468]\d{6}$/ };

/**
 * The warning for a phone number, if any. There is none for the saved number, nor for landline numbers. Outside Namibia
 * and Mauritius, there is none for any number of the same length either. Other numbers may be typed with or without
 * their leading zero.
 */
export function numberProblem(
  { dialCode, number: typed }: PhoneEntry,
  saved: PhoneEntry,
): string | undefined {
  const number = withoutZero(typed);
  const old = withoutZero(saved.number);
  if (landlines[dialCode]?.test(number)) return;
  const isAccepted = dialCode in landlines ? number === old : number.length === old.length;
  // A user without a phone number may have chosen another dial code.
  if (isAccepted && (dialCode === saved.dialCode || !number)) return;
  // Outside Namibia, a number may be complete without a leading zero.
  if (dialCode !== `+${namibia.dialCode}` && !phoneNumberProblem(number, dialCode)) return;
  if (dialCode === `+${mauritius.dialCode}`) return phoneNumberProblem(number, dialCode);
  return phoneNumberProblem(typed.length === 10 ? typed : `0${number}`, dialCode);
}

/**
 * Whether a warning is certain, because the length of this country's numbers is known. Then the profile isn't saved:
 * the user signs in with this number.
 */
export const isWarningCertain = ({ dialCode }: PhoneEntry): boolean => dialCode in landlines;

const toStoredPhone = ({ dialCode, number }: PhoneEntry) => ({
  cellphone_country_code: dialCode,
  cellphone: withoutZero(number),
});

export const toRequest = (user_id: number, entry: ProfileEntry, password = ''): ProfileUpdateRequest => {
  const { locationName, phone, date_of_birth, ...rest } = entry;
  return {
    user_id,
    ...rest,
    ...toStoredPhone(phone),
    date_of_birth: date_of_birth || NO_DATE,
    password: password || null,
  };
};

/** The reverse of `toEntry`. */
export const toAccountFields = ({ locationName, phone, ...rest }: ProfileEntry): Partial<Account> => ({
  ...rest,
  ...toStoredPhone(phone),
  location_name: locationName,
});

/**
 * The response to a saved profile, but with the current photo if that was changed during the request.
 * `before` is the account when the request was sent, `now` the current one.
 */
export const withNewerPhoto = (saved: Account, before: Account, now: Account | null): Account =>
  now && now.image_name !== before.image_name
    ? { ...saved, image_name: now.image_name, img_url: now.img_url }
    : saved;
