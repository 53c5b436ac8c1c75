import { mauritius } from '#/core/formats/currentCountry';
import { removeNonNumber } from '#/core/forms/checks';

interface Rules {
  /** With the "+", for example "+264". */
  dialCode: string;
  /** Whether the number keeps its leading zero. */
  keepsZero?: boolean;
  /** In digits. */
  maxLength?: number;
  /** The field's content before this change. */
  previous?: string;
}

/** Whether one digit was typed into `previous`. The length isn't enough: a pasted number may be as long. */
const isTypedInto = (previous: string, digits: string) =>
  [...digits].some((_, at) => digits.slice(0, at) + digits.slice(at + 1) === previous);

/**
 * The digits of a phone number without its dial code. A number that was pasted or autofilled may be written as
 * "+264 81 234 5678" or "081 234 5678".
 */
export function readPhoneNumber(
  text: string,
  { dialCode, keepsZero = false, maxLength = Number.POSITIVE_INFINITY, previous = '' }: Rules,
): string {
  const digits = removeNonNumber(text);
  const typed = text === digits ? digits.length - previous.length : 0;
  // Correcting one digit must not change others. A deletion keeps a leading zero, which may be there only for a
  // moment. A full number ignores another digit, which would push out the last one.
  if (typed === -1) return digits;
  if (previous.length >= maxLength && isTypedInto(previous, digits)) return previous;

  const code = removeNonNumber(dialCode);
  const isInternational = /^\s*(\+|00)/.test(text);
  const whole = digits.replace(/^00/, '');
  const rest = whole.slice(code.length);
  const isWhole = isInternational || (digits.length > maxLength && rest.length >= maxLength - 1);
  const hasCode = isWhole && whole.startsWith(code);
  const bare = (hasCode ? rest : digits).replace(/^0/, '');
  if (!keepsZero) return bare;
  // A foreign number isn't cut to `maxLength`, or it could pass for a valid one of this country.
  if (!hasCode) return isInternational ? digits : digits.slice(0, maxLength);
  return bare.length === maxLength - 1 && code !== mauritius.dialCode ? `0${bare}` : bare;
}
