import { sum, toCents } from '#/core/money';
import type { ListingProduct, ListingProductLine } from '../records';

/** How many of each product, by its id. */
export type Quantities = Record<number, number>;

/** One more or one less, or why that can't be. */
export function step(
  { id, quantity: stock }: ListingProduct,
  quantities: Quantities,
  by: 1 | -1,
): Quantities | string {
  // As it shows: there may be less by now than was chosen.
  const quantity = Math.min(quantities[id] ?? 0, stock) + by;
  if (quantity < 0) return 'Quantity must not be less than 0.';
  if (quantity > stock) return 'Product limit has been reached.';
  return { ...quantities, [id]: quantity };
}

/** What is bought: nothing that was taken back, nor more than there still is. */
export const linesOf = (products: ListingProduct[], quantities: Quantities): ListingProductLine[] =>
  products
    .map(({ id, quantity: stock }) => ({ id, quantity: Math.min(quantities[id] ?? 0, stock) }))
    .filter(({ quantity }) => quantity > 0);

/** Null while the price of one of them isn't known: checkout names it. */
export function totalOf(products: ListingProduct[], lines: ListingProductLine[]): number | null {
  const amounts = lines.map(({ id, quantity }) => {
    const amount = products.find(product => product.id === id)?.amount ?? null;
    return amount === null ? null : (toCents(amount) * quantity) / 100;
  });
  return amounts.includes(null) ? null : sum(amounts);
}
