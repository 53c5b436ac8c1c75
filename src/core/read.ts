/**
 * How answers are read, once, where they are picked. Servers send ids and flags as numbers, texts or not at
 * all, and null in the place of an empty list; what can't be read is a failure and never reaches a screen.
 */

/** A list within a record: missing means empty. For the list that was asked for, see `page.ts`. */
export function listOf<Row>(value: Row[] | null | undefined): Row[] {
  if (value === null || value === undefined) return [];
  if (!Array.isArray(value)) throw new TypeError('Something else stands in the place of a list');
  return value;
}

/** Some servers write sums as they are read: "1,250.00". A comma before three digits is never that of decimals. */
const grouped = /^\s*-?\d{1,3}(,\d{3})+(\.\d*)?\s*$/;

/** A number or the text of one; anything else is no number. */
export function numberOf(value: unknown): number {
  const text = typeof value === 'string' && grouped.test(value) ? value.replaceAll(',', '') : value;
  const number = typeof text === 'string' && text.trim() !== '' ? Number(text) : text;
  if (typeof number !== 'number' || !Number.isFinite(number)) throw new TypeError('Not a number');
  return number;
}

/** A price or another sum that is only shown. It may be missing, which isn't the same as nothing to pay. */
export const priceOf = (value: unknown): number | null => (value || value === 0 ? numberOf(value) : null);

/** The same where a record says enough without it: what is no number counts as nothing. */
export function amountOf(value: unknown): number {
  try {
    return numberOf(value);
  } catch {
    return 0;
  }
}

/** A name or a sentence, which may be missing. */
export function textOf(value: unknown): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'object') throw new TypeError('Something else stands in the place of a text');
  return String(value);
}

/** A colour as it can be drawn: some come without their "#". Nothing where there is none. */
export function colorOf(value: unknown): string | undefined {
  const text = textOf(value).trim();
  if (!text || text === 'null') return undefined;
  return /^([\da-f]{3,4}){1,2}$/i.test(text) ? `#${text}` : text;
}

/** Whether a flag is set: 1, "1", true or "true". */
export const isOn = (flag: unknown): boolean =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

/** Whether it says no in so many words; a flag that is missing says nothing. */
export const isOff = (flag: unknown): boolean =>
  flag === false || flag === 0 || flag === '0' || flag === 'false';

type Id = string | number | null | undefined;

/** 7 and "7" are the same; two missing ids aren't. */
export const sameId = (one: Id, other: Id): boolean =>
  one !== null && one !== undefined && String(one) === String(other);
