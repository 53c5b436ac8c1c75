import { sameId } from '#/core/platform/read';
import type { CartLine, CatalogueProduct } from '../records';
import { lineOf, MOST, type Order, orderOf } from './order';

/** A change that isn't in the cart yet. A tap on "ADD" has the id of its product. */
export interface Change {
  tappedId?: CatalogueProduct['id'];
}

const isTap = ({ tappedId }: Change) => tappedId !== undefined;

/** The changes to send next. Taps on the same product are sent together, but they don't overtake other changes. */
export const nextOf = (changes: Change[]): Change[] =>
  changes.filter(
    ({ tappedId }, at) => tappedId === changes[0]?.tappedId && changes.slice(0, at).every(isTap),
  );

/**
 * The order as it is sent: with a key it replaces that line, else it adds one. `before` is the cart before the first
 * try from the same dialog.
 */
export function orderToSend(order: Order, before: CartLine[], now: CartLine[]): Order {
  const { key, product, quantity, instruction } = order;
  if (key !== undefined) return order;
  // A plain product has one line: add to it.
  const held = orderOf(product, before);
  if (held.key !== undefined) {
    const total = Math.min(held.quantity + quantity, MOST);
    return { ...held, quantity: total, instruction: instruction || held.instruction };
  }
  // An earlier try may have worked although its response was lost. Then this one replaces its line.
  const added = now.filter(line => !before.some(old => old.key === line.key));
  return { ...order, key: lineOf(added, product)?.key };
}

/** Whether the cart shows what an order has changed since `before`. With quantity 0 its line has to be gone. */
export function hasWorked({ key, product, quantity }: Order, before: CartLine[], now: CartLine[]): boolean {
  if (!quantity) return !now.some(line => line.key === key);
  const isOrdered = (line: CartLine) => sameId(line.product_id, product.id) && line.quantity === quantity;
  return now.some(line => isOrdered(line) && !before.some(old => old.key === line.key && isOrdered(old)));
}
