import { amountOf } from '#/core/read';
import type { Lottery } from './records';

/** Small enough for any price, and whole, so that nothing is lost in a sum. */
const PARTS = 1_000_000;

const partsOf = (price: number | string | undefined) => Math.round(amountOf(price) * PARTS);

const round = (parts: number) => (Math.round((parts * 100) / PARTS) / 100).toFixed(2);

interface Ticket {
  lines: number;
  plusOne: boolean;
  plusTwo: boolean;
}

/** What a line and the whole ticket cost. Only what is shown is rounded. */
export function costsOf({ line_price, plus1, plus2 }: Lottery, { lines, plusOne, plusTwo }: Ticket) {
  const entry =
    partsOf(line_price) +
    (plusOne ? partsOf(plus1?.line_plus1_price) : 0) +
    (plusTwo ? partsOf(plus2?.line_plus2_price) : 0);
  return { entry: round(entry), total: round(entry * lines) };
}
