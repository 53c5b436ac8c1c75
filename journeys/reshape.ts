/** A replacer for `JSON.stringify`: returns the new value of a field, or undefined to remove the field. */
export type Shape = (key: string, value: unknown) => unknown;

export const reshape = (body: unknown, change: Shape): string => JSON.stringify(body, change) ?? 'null';

/** Fields that identify a record or contain its kind, state or time. They are never removed. */
const IDENTIFYING =
  /(^|_)(id|guid|key|code|type|kind|status|date|time|at)$|(Id|Type|Date|At|Key|Identifier)$/;
const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Carts stay complete, because the user has to know every amount before paying. */
const isCart = (records: object[]) => records.some(row => 'type' in row && row.type === 'TOTAL');

/** Removes all texts from the first record of each list, and all numbers from the second one. */
export const withGaps: Shape = (_, value) =>
  Array.isArray(value) && value.every(isRecord) && !isCart(value)
    ? value.map((record, index) =>
        Object.fromEntries(
          Object.entries(record).filter(
            ([key, part]) => IDENTIFYING.test(key) || typeof part !== ['string', 'number'][index],
          ),
        ),
      )
    : value;
