import { amountOf } from '#/core/platform/read';
import type { Lottery } from './records';

/** Prices are added as whole millionths, because sums of decimal numbers would be inexact. */
const PARTS = 1_000_000;

const partsOf = (price: number | string | undefined) => Math.round(amountOf(price) * PARTS);

const round = (parts: number) => (Math.round((parts * 100) / PARTS) / 100).toFixed(2);

interface Ticket {
  lines: number;
  plusOne: boolean;
  plusTwo: boolean;
}

/** The price of one line and of the whole ticket. Only the results are rounded. */
export function costsOf({ line_price, plus1, plus2 }: Lottery, { lines, plusOne, plusTwo }: Ticket) {
  const entry =
    partsOf(line_price) +
    (plusOne ? partsOf(plus1?.line_plus1_price) : 0) +
    (plusTwo ? partsOf(plus2?.line_plus2_price) : 0);
  return { entry: round(entry), total: round(entry * lines) };
}
