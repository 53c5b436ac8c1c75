import { mauritius, namibia } from '#/core/formats/currentCountry';
import { removeNonNumber } from '#/core/forms/checks';

interface Rules {
  /** With the "+", for example "+264". */
  dialCode: string;
  /** Whether the number keeps its leading zero. */
  keepsZero?: boolean;
  /** The length of a complete number, in digits. Outside Namibia and Mauritius, some numbers are longer. */
  maxLength?: number;
  /** The field's content before this change. */
  previous?: string;
}

/** The dial codes of the countries in which it is certain when a number is complete. */
const knownCodes = [namibia.dialCode, mauritius.dialCode];

/** Whether `longer` is `shorter` with one more digit. Comparing the lengths isn't enough: any number can be pasted. */
const hasOneMore = (longer: string, shorter: string) =>
  [...longer].some((_, at) => longer.slice(0, at) + longer.slice(at + 1) === shorter);

/**
 * The digits of a phone number without its dial code. A number that was pasted or autofilled may be written as
 * "+264 81 234 5678" or "081 234 5678".
 */
export function readPhoneNumber(
  text: string,
  { dialCode, keepsZero = false, maxLength = Number.POSITIVE_INFINITY, previous = '' }: Rules,
): string {
  const digits = removeNonNumber(text);
  const code = removeNonNumber(dialCode);
  const isPlain = text === digits;
  // Correcting one digit must not change others. A deletion keeps a leading zero, which may be there only for a
  // moment.
  if (isPlain && hasOneMore(previous, digits)) return digits;

  const isInternational = /^\D*(\+|00)/.test(text);
  const whole = digits.replace(/^00/, '');
  const rest = whole.slice(code.length).replace(/^0/, '');
  const isTyped = isPlain && hasOneMore(digits, previous);
  // In other countries, the user may not have finished typing yet.
  const isComplete =
    digits.length > maxLength && rest.length >= maxLength - 1 && (!isTyped || knownCodes.includes(code));
  const hasCode = (isInternational || isComplete) && whole.startsWith(code);
  const bare = hasCode ? rest : whole.replace(/^0/, '');
  if (!keepsZero) return bare;
  // A number that is too long isn't cut, or it could pass for a valid one. The form refuses it.
  if (!hasCode) return digits;
  return bare.length === maxLength - 1 && code !== mauritius.dialCode ? `0${bare}` : bare;
}
