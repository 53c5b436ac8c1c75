/** True only for a real calendar date written as "2021-02-28". */
export function isValidDate(text: string): boolean {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text)) return false;
  const date = new Date(`${text}T00:00:00Z`);
  return !Number.isNaN(date.getTime()) && date.toISOString().startsWith(text);
}

export const isValidUrl = (text: string): boolean => text.startsWith('http');

export const validatePhoneNumber = (text: string): boolean => /^\d{10}$/.test(text);

/** The number of digits after a dial code: 8 in Mauritius, elsewhere 10 with the leading zero. */
export const phoneNumberLength = (dialCode: string): number => (dialCode === '+230' ? 8 : 10);

/**
 * Whether a number was typed with its dial code. Only certain in Namibia and Mauritius: in other countries,
 * numbers may begin with the same digits.
 */
const hasTypedDialCode = (number: string, dialCode: string): boolean =>
  ['+264', '+230'].includes(dialCode) && number.startsWith(dialCode.slice(1));

/** The error message for a phone number with a wrong length or beginning; undefined if there is none. */
export function phoneNumberProblem(number: string, dialCode: string): string | undefined {
  const length = phoneNumberLength(dialCode);
  if (number.length !== length) return `Phone number must be ${length} digits.`;
  if (hasTypedDialCode(number, dialCode)) return `Please enter the phone number without ${dialCode}.`;
  if (dialCode === '+264' && !/^0[68]/.test(number)) return 'Phone numbers in Namibia begin with 06 or 08.';
}

export const removeNonNumber = (text: string): string => text.replace(/\D/g, '');

/** Minutes and seconds: 65 is "1:05". */
export function handleTimer(seconds: number): string {
  return `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
}
