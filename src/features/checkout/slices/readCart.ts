import { wholeList } from '#/core/page';
import { numberOf } from '#/core/read';
import type { CheckoutCartRow } from '../records';

/** The rows of a priced purchase. Without them, or with a sum that is none, nobody could know what they pay. */
export function readCart<Row extends CheckoutCartRow>(cart: Row[]): Row[] {
  const { rows } = wholeList(cart);
  return rows.map(row => (row.type === 'REWARD' ? row : { ...row, amount: numberOf(row.amount) }));
}
