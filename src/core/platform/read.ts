/**
 * Functions that read responses, for the `pick` of operations. Servers send ids and flags as numbers, as
 * texts or not at all, and null for an empty list. Invalid data throws, so it never reaches a scene.
 */

/** A list inside a record, which may be missing. For the list that a request returns, see `page.ts`. */
export function listOf<Row>(value: Row[] | null | undefined): Row[] {
  if (value === null || value === undefined) return [];
  if (!Array.isArray(value)) throw new TypeError('Not a list');
  return value;
}

/** Some servers send amounts as "1,250.00". A comma before three digits is never a decimal point. */
const grouped = /^\s*-?\d{1,3}(,\d{3})+(\.\d*)?\s*$/;

/** Reads a number or a text that contains one. Throws for anything else. */
export function numberOf(value: unknown): number {
  const text = typeof value === 'string' && grouped.test(value) ? value.replaceAll(',', '') : value;
  const number = typeof text === 'string' && text.trim() !== '' ? Number(text) : text;
  if (typeof number !== 'number' || !Number.isFinite(number)) throw new TypeError('Not a number');
  return number;
}

/** A price or another amount that is only shown. Null if it is missing, which doesn't mean free. */
export const priceOf = (value: unknown): number | null => (value || value === 0 ? numberOf(value) : null);

/** For an amount that isn't important: 0 if it is missing or invalid. */
export function amountOf(value: unknown): number {
  try {
    return numberOf(value);
  } catch {
    return 0;
  }
}

/** Reads a text; empty if it is missing. */
export function textOf(value: unknown): string {
  if (value === null || value === undefined) return '';
  if (typeof value === 'object') throw new TypeError('Not a text');
  return String(value);
}

/** Reads a colour and adds the "#" that some lack; undefined if there is none. */
export function colorOf(value: unknown): string | undefined {
  const text = textOf(value).trim();
  if (!text || text === 'null') return undefined;
  return /^([\da-f]{3,4}){1,2}$/i.test(text) ? `#${text}` : text;
}

/** Whether a flag is set: 1, "1", true or "true". */
export const isOn = (flag: unknown): boolean =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

/** Whether a flag is explicitly off. A missing flag is neither on nor off. */
export const isOff = (flag: unknown): boolean =>
  flag === false || flag === 0 || flag === '0' || flag === 'false';

type Id = string | number | null | undefined;

/** 7 and "7" are the same; two missing ids aren't. */
export const sameId = (one: Id, other: Id): boolean =>
  one !== null && one !== undefined && String(one) === String(other);
