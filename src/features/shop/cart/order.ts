import { toCents } from '#/core/formats/money';
import { sameId } from '#/core/platform/read';
import type {
  CartItemRequest,
  CartLine,
  CatalogueProduct,
  ModifierSelection,
  ProductModifier,
  ProductOption,
  ProductVariant,
  VariantSelection,
} from '../records';

/** A product with the user's choices, for one line of the cart. The cart doesn't change until they are sent. */
export interface Order {
  product: CatalogueProduct;
  /** The key of the cart line that this order replaces. */
  key?: string;
  quantity: number;
  variants: VariantSelection[];
  modifiers: ModifierSelection[];
  instruction: string;
}

export const MOST = 1000;

/** The error message for a count beyond the limits. */
export function quantityProblem(count: number): string | undefined {
  if (count > MOST) return 'Product limit has been reached.';
  return count < 0 ? 'Quantity must not be less than 0.' : undefined;
}

/** The product's line in the cart. If there are several, the catalogue uses the first one. */
export const lineOf = (lines: CartLine[], { id }: CatalogueProduct): CartLine | undefined =>
  lines.find(line => sameId(line.product_id, id));

/** Whether a reloaded cart looks the same to the user as before. */
export function looksSame(one: CartLine[], other: CartLine[]): boolean {
  const shown = (lines: CartLine[]) =>
    lines.map(({ name, quantity, amount }) => [name, quantity, toCents(amount)].join(' ')).join('\n');
  return shown(one) === shown(other);
}

const byId = <Entry extends { id: string | number }>(entries: Entry[], { id }: Pick<Entry, 'id'>) =>
  entries.find(entry => sameId(entry.id, id));

/** The choices of a line that the product still offers. */
function variantsOf(product: CatalogueProduct, line: CartLine): VariantSelection[] {
  return product.variants.flatMap(({ id, options }) => {
    const selected_option_id = byId(line.variants, { id })?.selected_option_id ?? '';
    return byId(options, { id: selected_option_id }) ? [{ id, selected_option_id }] : [];
  });
}

function modifiersOf(product: CatalogueProduct, line: CartLine): ModifierSelection[] {
  return product.modifiers.flatMap(({ id, type, options }) => {
    const held = byId(line.modifiers, { id });
    const pick = ({ id: option, quantity }: ModifierSelection['selected_options'][number]) =>
      type === 'STEPPER' ? { id: option, quantity: Number(quantity) } : { id: option };
    const selected_options = held?.selected_options.filter(option => byId(options, option)).map(pick) ?? [];
    return held && (selected_options.length || type !== 'STEPPER') ? [{ id, selected_options }] : [];
  });
}

/** Turns a line of the cart into an order that can be edited. */
export const orderFromLine = (product: CatalogueProduct, line: CartLine): Order => ({
  product,
  key: line.key,
  quantity: line.quantity,
  variants: variantsOf(product, line),
  modifiers: modifiersOf(product, line),
  instruction: line.instruction,
});

/** Starts an order from the catalogue: a new line for a product with options, else its line in the cart. */
export function orderOf(product: CatalogueProduct, lines: CartLine[]): Order {
  const line = lineOf(lines, product);
  if (line && !product.additional_options) return orderFromLine(product, line);
  return {
    product,
    quantity: product.additional_options ? 1 : 0,
    variants: [],
    modifiers: [],
    instruction: '',
  };
}

const without = <Entry extends { id: string | number }>(entries: Entry[], { id }: Pick<Entry, 'id'>) =>
  entries.filter(entry => !sameId(entry.id, id));

export const isChosen = ({ variants }: Order, variant: ProductVariant, option: ProductOption): boolean =>
  sameId(byId(variants, variant)?.selected_option_id, option.id);

export const choose = (order: Order, variant: ProductVariant, option: ProductOption): Order => ({
  ...order,
  variants: [...without(order.variants, variant), { id: variant.id, selected_option_id: option.id }],
});

export const isSwitchedOn = ({ variants }: Order, variant: ProductVariant): boolean =>
  byId(variants, variant) !== undefined;

/** Switching a variant on chooses its first option. */
export function toggle(order: Order, variant: ProductVariant): Order {
  const [option] = variant.options;
  if (!isSwitchedOn(order, variant) && option) return choose(order, variant, option);
  return { ...order, variants: without(order.variants, variant) };
}

const pickedOf = ({ modifiers }: Order, modifier: ProductModifier) =>
  byId(modifiers, modifier)?.selected_options ?? [];

export const countOf = (order: Order, modifier: ProductModifier, option: ProductOption): number =>
  byId(pickedOf(order, modifier), option)?.quantity ?? 0;

export const isTicked = (order: Order, modifier: ProductModifier, option: ProductOption): boolean =>
  byId(pickedOf(order, modifier), option) !== undefined;

const withPicked = (
  order: Order,
  { id }: ProductModifier,
  selected_options: ModifierSelection['selected_options'],
): Order => ({
  ...order,
  modifiers: byId(order.modifiers, { id })
    ? order.modifiers.map(item => (sameId(item.id, id) ? { id, selected_options } : item))
    : [...order.modifiers, { id, selected_options }],
});

/** Sets the count of an option. A modifier without any count is removed from the order. */
export function count(
  order: Order,
  modifier: ProductModifier,
  { id }: ProductOption,
  quantity: number,
): Order {
  const others = without(pickedOf(order, modifier), { id });
  if (!quantity && !others.length) return { ...order, modifiers: without(order.modifiers, modifier) };
  return withPicked(order, modifier, quantity ? [...others, { id, quantity }] : others);
}

export function tick(order: Order, modifier: ProductModifier, option: ProductOption): Order {
  const picked = pickedOf(order, modifier);
  return withPicked(
    order,
    modifier,
    isTicked(order, modifier, option) ? without(picked, option) : [...picked, { id: option.id }],
  );
}

/** The lowest possible quantity: 1 for a new order with options, else 0, which removes a line. */
export const leastOf = ({ key, product }: Order): number =>
  Number(key === undefined && product.additional_options);

/** What the user still has to choose. Only new orders are checked: a line can be changed freely. */
export function missingIn({ key, product, quantity, variants }: Order): string | undefined {
  if (key !== undefined) return;
  if (!product.additional_options) return quantity > 0 ? undefined : 'Please select a quantity';
  const first = product.variants.find(({ type }) => type === 'RADIO');
  return first && !byId(variants, first) ? `Please select: ${first.name}` : undefined;
}

export function requestOf(order: Order, business_id: number): CartItemRequest {
  const { product, quantity, variants, modifiers, instruction } = order;
  const { id: product_id, additional_options } = product;
  return additional_options
    ? { business_id, product_id, quantity, variants, modifiers, instruction }
    : { business_id, product_id, quantity, instruction };
}
