import { wholeList } from '#/core/data/page';
import { numberOf } from '#/core/platform/read';
import type { CheckoutCartRow } from '../records';

/** Reads a priced cart. Throws if the rows or an amount can't be read, so that nobody pays an unknown sum. */
export function readCart<Row extends CheckoutCartRow>(cart: Row[]): Row[] {
  const { rows } = wholeList(cart);
  return rows.map(row => (row.type === 'REWARD' ? row : { ...row, amount: numberOf(row.amount) }));
}
