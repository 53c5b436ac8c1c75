/** Gives what an answer holds in the place of each of its parts; nothing leaves the part out. */
export type Shape = (key: string, value: unknown) => unknown;

export const reshape = (body: unknown, change: Shape): string => JSON.stringify(body, change) ?? 'null';

/** By these a record is told from others, and what it is. */
const TELLING = /(^|_)(id|guid|key|code|type|kind|status|date|time|at)$|(Id|Type|Date|At|Key|Identifier)$/;
const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** What somebody is about to pay is known to the last sum, or can't be paid. */
const isCart = (records: object[]) => records.some(row => 'type' in row && row.type === 'TOTAL');

/** Of each list the first record has no texts, and the second no numbers: neither name nor picture, nor amount. */
export const withGaps: Shape = (_, value) =>
  Array.isArray(value) && value.every(isRecord) && !isCart(value)
    ? value.map((record, index) =>
        Object.fromEntries(
          Object.entries(record).filter(
            ([key, part]) => TELLING.test(key) || typeof part !== ['string', 'number'][index],
          ),
        ),
      )
    : value;
