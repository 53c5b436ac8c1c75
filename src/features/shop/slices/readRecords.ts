import { sum } from '#/core/formats/money';
import { readMedia } from '#/core/platform/mediaItem';
import { amountOf, isOff, isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type {
  CartLine,
  CatalogueProduct,
  DeliveryInfo,
  ProductVariant,
  ShopBusiness,
  ShopCart,
} from '../records';

export const readBusiness = (business: ShopBusiness): ShopBusiness => ({
  ...business,
  name: textOf(business.name),
  slider_images: readMedia(business.slider_images),
  velmo_tags: listOf(business.velmo_tags),
  business_operating_hours: listOf(business.business_operating_hours).map(hours => ({
    ...hours,
    open_at: textOf(hours.open_at),
    close_at: textOf(hours.close_at),
  })),
  primary_contact_number: { value: textOf(business.primary_contact_number?.value) },
  closed: isOn(business.closed),
  // Stays missing if the platform doesn't send it. Then the shop's header has no heart.
  ...('favourited' in business && { favourited: isOn(business.favourited) }),
});

/** Leaves out the categories that the platform marks as hidden. */
export const shownOnes = <Category extends { description: string; show?: unknown }>(categories: Category[]) =>
  categories
    .filter(({ show }) => !isOff(show))
    .map(category => ({ ...category, description: textOf(category.description) }));

const readGroup = <Group extends Pick<ProductVariant, 'name' | 'options'>>(group: Group): Group => ({
  ...group,
  name: textOf(group.name),
  options: listOf(group.options),
});

export const readProduct = (product: CatalogueProduct): CatalogueProduct => ({
  ...product,
  name: textOf(product.name),
  description: textOf(product.description),
  media: readMedia(product.media),
  // The platform sends a flag, or a rank above 1.
  is_feature: isOn(product.is_feature) ? 1 : amountOf(product.is_feature),
  additional_options: Boolean(product.additional_options) && !isOff(product.additional_options),
  variants: listOf(product.variants).map(readGroup),
  modifiers: listOf(product.modifiers).map(readGroup),
});

const readLine = (line: CartLine): CartLine => ({
  ...line,
  name: textOf(line.name),
  quantity: numberOf(line.quantity),
  instruction: textOf(line.instruction),
  variants: listOf(line.variants),
  modifiers: listOf(line.modifiers).map(modifier => ({
    ...modifier,
    selected_options: listOf(modifier.selected_options),
  })),
});

/** The total as the platform sends it, but without the rounding errors of sums: 30.299999999999997. */
const readTotal = (total?: ShopCart['total']) => (typeof total === 'number' ? sum([total]) : total) || null;

/** A response without a cart is an error: if it looked like an empty cart, the user would order again. */
export function readCart({ cart, total, item_count }: ShopCart): ShopCart {
  if (cart === undefined) throw new TypeError('The answer has no cart');
  return { cart: listOf(cart).map(readLine), total: readTotal(total), item_count: numberOf(item_count ?? 0) };
}

export const readDelivery = (info: DeliveryInfo): DeliveryInfo => ({
  ...info,
  delivery_routes: listOf(info.delivery_routes).map(route => ({
    ...route,
    description: textOf(route.description),
  })),
  user_addresses: listOf(info.user_addresses).map(address => ({
    ...address,
    nickname: textOf(address.nickname),
    line_1: textOf(address.line_1),
    line_2: textOf(address.line_2),
    line_3: textOf(address.line_3),
  })),
});
