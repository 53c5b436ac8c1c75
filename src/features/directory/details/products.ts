import { sum, toCents } from '#/core/formats/money';
import type { ListingProduct, ListingProductLine } from '../records';

/** The chosen quantities by product id. */
export type Quantities = Record<number, number>;

/** The changed quantities, or an error message if the change isn't possible. */
export function step(
  { id, quantity: stock }: ListingProduct,
  quantities: Quantities,
  by: 1 | -1,
): Quantities | string {
  // Starts from the quantity that is shown, because the stock may be lower than the quantity that was chosen.
  const quantity = Math.min(quantities[id] ?? 0, stock) + by;
  if (quantity < 0) return 'Quantity must not be less than 0.';
  if (quantity > stock) return 'Product limit has been reached.';
  return { ...quantities, [id]: quantity };
}

/** The products to buy: without those whose quantity is 0, and never more than there are in stock. */
export const linesOf = (products: ListingProduct[], quantities: Quantities): ListingProductLine[] =>
  products
    .map(({ id, quantity: stock }) => ({ id, quantity: Math.min(quantities[id] ?? 0, stock) }))
    .filter(({ quantity }) => quantity > 0);

/** The total price; null if one of the prices is unknown. Then only checkout shows the total. */
export function totalOf(products: ListingProduct[], lines: ListingProductLine[]): number | null {
  const amounts = lines.map(({ id, quantity }) => {
    const amount = products.find(product => product.id === id)?.amount ?? null;
    return amount === null ? null : (toCents(amount) * quantity) / 100;
  });
  return amounts.includes(null) ? null : sum(amounts);
}
