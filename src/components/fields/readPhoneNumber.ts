import { removeNonNumber } from '#/core/checks';
import { mauritius } from '#/core/currentCountry';

interface Rules {
  /** With its "+". */
  dialCode: string;
  /** Whether it is written with its leading zero. */
  keepsZero?: boolean;
  /** In digits. */
  maxLength?: number;
  /** What the field has shown until now. */
  held?: string;
}

/** Whether a digit was typed into what is held. Pasted over that, another number may be one digit longer too. */
const isTypedInto = (held: string, digits: string) =>
  [...digits].some((_, at) => digits.slice(0, at) + digits.slice(at + 1) === held);

/**
 * The digits that belong beside the dial code. Pasted, or filled in by the phone, a number comes as it is written:
 * "+264 81 234 5678" or "081 234 5678".
 */
export function readPhoneNumber(
  text: string,
  { dialCode, keepsZero = false, maxLength = Number.POSITIVE_INFINITY, held = '' }: Rules,
): string {
  const digits = removeNonNumber(text);
  const typed = text === digits ? digits.length - held.length : 0;
  // While one digit is put right, the others stay: a zero that is the first for a moment, and the last of a full number.
  if (typed === -1) return digits;
  if (held.length >= maxLength && isTypedInto(held, digits)) return held;

  const code = removeNonNumber(dialCode);
  const isInternational = /^\s*(\+|00)/.test(text);
  const whole = digits.replace(/^00/, '');
  const rest = whole.slice(code.length);
  const isWhole = isInternational || (digits.length > maxLength && rest.length >= maxLength - 1);
  const hasCode = isWhole && whole.startsWith(code);
  const bare = (hasCode ? rest : digits).replace(/^0/, '');
  if (!keepsZero) return bare;
  // Cut, the number of another country could pass for one of this.
  if (!hasCode) return isInternational ? digits : digits.slice(0, maxLength);
  return bare.length === maxLength - 1 && code !== mauritius.dialCode ? `0${bare}` : bare;
}
