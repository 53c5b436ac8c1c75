/*
 * Keeps one cart per user and shop, checks items that come in, and prices them from the shop's own
 * catalogue. An incoming item passes through readItem before it is stored; linesOf and totalsOf
 * then work out names and amounts afresh on each call, so a stored item holds choices but no
 * prices. After a payment, takeOut subtracts the paid quantities. Cart ids and line keys draw on
 * the same counter in the state.
 */
import { sum, toCents } from '#/core/formats/money';
import { sameId } from '#/core/platform/read';
import type { Account } from '#/core/platform/records';
import type {
  CartItemRequest,
  CartLine,
  ModifierSelection,
  ProductModifier,
  VariantSelection,
} from '#/features/shop/records';
import type { PlatformState } from '../../platform';
import { refuse } from '../../responses';
import type { Shop } from './businesses';
import { type Product, productsOf } from './catalogue';

interface Item extends Required<CartItemRequest> {
  key: string;
}

/** What a user has chosen at one business. */
export interface Cart {
  /** Changes after each payment. */
  id: number;
  user_id: number;
  business_id: number;
  items: Item[];
}

declare module '../../platform' {
  interface PlatformState {
    carts: Cart[];
    /** The last number given to a cart or a cart line: no number is used twice. */
    lastCartNumber: number;
  }
}

const MOST = 1000;

export const nextNumber = (state: PlatformState) => {
  state.lastCartNumber += 1;
  return state.lastCartNumber;
};

/**
 * Returns the cart object held in the state, not a copy, so callers change it directly. A user's
 * first access to a shop, even just to look, creates an empty cart.
 */
export function cartOf(state: PlatformState, user: Account, shop: Shop): Cart {
  const held = state.carts.find(({ user_id, business_id }) => user_id === user.id && business_id === shop.id);
  if (held) return held;
  const cart = { id: nextNumber(state), user_id: user.id, business_id: shop.id, items: [] };
  state.carts.push(cart);
  return cart;
}

/**
 * Accepts numeric text such as "2". Zero is allowed because an update uses it to remove a line; a
 * missing value becomes NaN and is refused, as are fractions.
 */
function countOf(value: unknown): number {
  const count = Number(value);
  if (!Number.isInteger(count) || count < 0 || count > MOST)
    throw refuse(422, `Please order up to ${MOST} of each.`);
  return count;
}

/**
 * Anything but an array counts as an empty list, so a missing field doesn't break the loops that
 * follow.
 */
const listed = <Entry>(value: unknown) => (Array.isArray(value) ? (value as Entry[]) : []);

/** Finds the group or option with this id, and refuses unknown ones. */
function offered<Entry extends { id: string | number }>(entries: Entry[], id: string | number): Entry {
  const found = entries.find(entry => sameId(entry.id, id));
  if (!found) throw refuse(422, 'This option is not on offer here.');
  return found;
}

/**
 * Only a STEPPER reads the quantity sent. Options of other types count once, whatever quantity
 * comes with them.
 */
const pickedFrom = (modifier: ProductModifier, { selected_options }: ModifierSelection) =>
  listed<ModifierSelection['selected_options'][number]>(selected_options).map(({ id, quantity }) => ({
    option: offered(modifier.options, id),
    count: modifier.type === 'STEPPER' ? countOf(quantity) : 1,
  }));

/** The price of one unit with its options. Prices sent by the application are ignored. */
function unitPrice(product: Product, variants: VariantSelection[], modifiers: ModifierSelection[]): number {
  // The group is looked up first and the option within that group, so an option id from another
  // group is refused.
  const chosen = variants.map(
    ({ id, selected_option_id }) =>
      offered(offered(product.variants, id).options, selected_option_id).price ?? 0,
  );
  // Multiplied in whole cents to avoid rounding errors: 2 x 18.50 becomes 1850 x 2 / 100 = 37.
  const extras = modifiers.flatMap(selection =>
    pickedFrom(offered(product.modifiers, selection.id), selection).map(
      ({ option, count }) => (toCents(option.price) * count) / 100,
    ),
  );
  // Option prices are surcharges: a flat white at 32 in the large size, 10 more, costs 42.
  return sum([product.amount, ...chosen, ...extras]);
}

/** Checks every field of the item, because the request may not come from the application. */
export function readItem(shop: Shop, fields: Partial<CartItemRequest>, key: string): Item {
  const product = productsOf(shop).find(({ id }) => sameId(id, fields.product_id));
  if (!product) throw refuse(404, 'This product is not sold here.');
  // The product id comes from the catalogue and not from the request, where it may be text;
  // linesOf later compares it strictly.
  const item = {
    key,
    business_id: shop.id,
    product_id: product.id,
    quantity: countOf(fields.quantity),
    variants: listed<VariantSelection>(fields.variants),
    modifiers: listed<ModifierSelection>(fields.modifiers),
    instruction: String(fields.instruction ?? ''),
  };
  // Refuses unknown options.
  unitPrice(product, item.variants, item.modifiers);
  // A RADIO group needs a choice, while the other kinds may be left out.
  const choice = product.variants.find(({ type }) => type === 'RADIO');
  if (choice && !item.variants.some(({ id }) => sameId(id, choice.id)))
    throw refuse(422, `Please choose: ${choice.name}.`);
  return item;
}

/**
 * The shop must be the one to which the cart belongs. Then each stored product id is found again,
 * because the catalogue is generated the same way each time and readItem has checked the id. The
 * catalogue isn't built for an empty cart.
 */
export function linesOf(shop: Shop, { items }: Cart): CartLine[] {
  const products = items.length ? productsOf(shop) : [];
  return items.map(({ business_id, ...item }) => {
    const product = products.find(({ id }) => id === item.product_id) as Product;
    return {
      ...item,
      id: item.key,
      name: product.name,
      amount: (toCents(unitPrice(product, item.variants, item.modifiers)) * item.quantity) / 100,
      variants: item.variants.map(chosen => ({ ...chosen, type: offered(product.variants, chosen.id).type })),
      modifiers: item.modifiers.map(chosen => ({
        ...chosen,
        type: offered(product.modifiers, chosen.id).type,
      })),
    };
  });
}

/**
 * The count adds up units, not lines: two lines of 2 and 1 give 3.
 */
export function totalsOf(shop: Shop, cart: Cart) {
  return {
    total: sum(linesOf(shop, cart).map(({ amount }) => amount)),
    item_count: cart.items.reduce((count, { quantity }) => count + quantity, 0),
  };
}

/** Removes what was paid. Items that were added during the payment stay. */
export function takeOut(state: PlatformState, cart: Cart, paid: CartLine[]) {
  cart.id = nextNumber(state);
  // Lines are matched by key, so a line of 3 of which 2 were paid stays with 1, and a line paid in
  // full disappears.
  cart.items = cart.items
    .map(item => ({
      ...item,
      quantity: item.quantity - (paid.find(({ key }) => key === item.key)?.quantity ?? 0),
    }))
    .filter(({ quantity }) => quantity > 0);
}
