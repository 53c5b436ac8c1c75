import { mauritius } from '#/core/formats/currentCountry';
import { hasTypedDialCode, removeNonNumber } from '#/core/forms/checks';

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
  // Correcting one digit must not change others. A deletion keeps a leading zero, which may be there only for a
  // moment. A full number ignores another digit, which would push out the last one.
  const isPlain = text === digits;
  if (isPlain && hasOneMore(previous, digits)) return digits;
  const code = removeNonNumber(dialCode);
  if (isPlain && previous.length >= maxLength && hasOneMore(digits, previous)) {
    if (!hasTypedDialCode(digits, dialCode)) return previous;
    // The dial code is removed once the rest is complete. Until then the number is too long, so that the form
    // refuses it.
    if (digits.slice(code.length).replace(/^0/, '').length < maxLength - 1) return digits;
  }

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
