/*
 * Builds 1000 sample merchants from short lists of names, trades, towns and colours. seedMerchants
 * runs merchant for the indexes 0 to 999, and merchant derives the fields from the index. The
 * first four results are then partly overwritten by the fixed entries of known, which tests and
 * other sample data find by their business ids.
 */
import type { MerchantDetail } from '#/features/pay/records';
import { pick } from '../../pick';

const COUNT = 1000;

/**
 * Splits at a comma with white space after it, so a line break separates as well as a blank does,
 * and a name of two words such as Old Mill stays whole. A comma directly followed by a letter does
 * not split.
 */
const listed = (text: string) => text.trim().split(/,\s+/);

const names = listed(`
  Namib, Okavango, Protea, Marula, Dune, Oryx, Welwitschia, Baobab, Etosha, Sunbird, Kudu, Old Mill,
  Harbour, Camelthorn, Lagoon, Flamingo, Waterberg, Station, Makalani, Skeleton Coast, Dodo, Filao,
  Blue Bay, Ti Dimo, Coral, Tamarin, Morning Star, Cape Fox, Quiver Tree, Desert Rose, Acacia,
  Springbok, Pelican, Mopane, Rivers, Three Sisters, Lighthouse, Sandpiper, Amber, Weaver
`);

/** Trades of the merchants, with the kind of picture for their logos. */
const trades: [name: string, picture: string][] = [
  ['Bakery', 'food'],
  ['Pharmacy', 'shops'],
  ['Butchery', 'food'],
  ['Garage', 'shops'],
  ['Hardware', 'shops'],
  ['Bookshop', 'shops'],
  ['Coffee Bar', 'food'],
  ['Hair Studio', 'people'],
  ['Optics', 'people'],
  ['Car Wash', 'shops'],
  ['Grill & Take-away', 'food'],
  ['Laundry', 'shops'],
  ['Guest House', 'places'],
  ['Fish Market', 'food'],
  ['Shoes & Leather', 'shops'],
  ['Phone Repairs', 'shops'],
  ['Nursery', 'places'],
  ['Toys', 'shops'],
  ['Bicycles', 'shops'],
  ['Fuel Station', 'shops'],
  ['Fabrics', 'shops'],
  ['Ice Cream', 'food'],
  ['Mini Market', 'shops'],
  ['Vet Clinic', 'people'],
  ['Sports', 'shops'],
];

const towns = listed(`
  Windhoek, Swakopmund, Walvis Bay, Oshakati, Rundu, Port Louis, Curepipe, Otjiwarongo, Keetmanshoop,
  Mahébourg
`);

/**
 * Some entries hold the text 'null' in place of hex digits, so code that reads these fields can't
 * take a valid colour for granted.
 */
const colors: [main: string, secondary: string][] = [
  ['1E9E7A', '8CD3A8'],
  ['CF3B30', ''],
  ['null', 'null'],
  ['E88A1A', 'F7CA19'],
  ['', ''],
  ['7A5AC8', 'D9467A'],
  ['4B6478', 'null'],
];

/**
 * Gives 1 for index 0 and then once in nth indexes. Callers add an offset to move the hits:
 * every(9, index + 3) is 1 for the first time at index 6.
 */
const every = (nth: number, index: number) => (index % nth === 0 ? 1 : 0);

/** Merchants to which other sample data refers. */
const known: Partial<MerchantDetail>[] = [
  {
    business_id: 2101,
    name: 'Bakery am Markt',
    image_logo_name: 'shops-bakery',
    color_main_hex: 'B5651D',
    color_secondary_hex: 'F2C48D',
    has_payment_reference: 0,
    has_cashback: 0,
    has_shop: 1,
    is_shop_open_now: 1,
  },
  {
    business_id: 2102,
    name: 'Kalahari Tours',
    image_logo_name: 'places-kalahari',
    color_main_hex: '155E4B',
    color_secondary_hex: '1E9E7A',
    has_payment_reference: 1,
    has_cashback: 1,
    has_navigation_group: 1,
    navigation_group_id: 5,
  },
  {
    business_id: 2103,
    name: 'Craft Centre of the Oshakati Open Market and Surrounding Villages',
    image_logo_name: 'shops-crafts',
    has_payment: 0,
    has_shop: 1,
    is_shop_open_now: 1,
  },
  {
    business_id: 2100,
    name: 'Kalahari Mall',
    image_logo_name: 'shops-mall',
    color_main_hex: '8C3B1F',
    color_secondary_hex: 'E88A1A',
    has_shop: 1,
    is_shop_open_now: 1,
    has_navigation_group: 1,
    navigation_group_id: 4,
  },
];

function merchant(index: number): MerchantDetail {
  // The 40 names and 25 trades make exactly 1000 pairs, as many as COUNT, provided that pick
  // starts again at the end of a list. From one round to the next the trade of a name moves by 41,
  // which shares no divisor with 25. A step of 40 would repeat the pairs after five rounds, from
  // index 200 on.
  const name = pick(names, index);
  // Each round of names continues with the next trade, so that no two merchants have the same name.
  const [trade, picture] = pick(trades, index + Math.floor(index / names.length));
  const [color_main_hex, color_secondary_hex] = pick(colors, index);
  // The spread of known[index] has to come last to win over the derived values. From index 4 on it
  // is undefined and adds nothing. Fields that a known entry leaves out keep their derived value,
  // such as the id. Index 11 gives id 50012, business id 3012 and the picture shops-old-mill-11. A
  // shop can only be open where there is one, because multiples of 10 are multiples of 5 too.
  return {
    id: 50_001 + index,
    business_id: 3001 + index,
    name: `${name} ${trade}, ${pick(towns, index * 7)}`,
    image_logo_name: every(11, index + 5)
      ? ''
      : `${picture}-${name}-${index}`.replaceAll(' ', '-').toLowerCase(),
    color_main_hex,
    color_secondary_hex,
    has_payment: every(9, index + 3) ? 0 : 1,
    has_payment_reference: every(3, index),
    has_cashback: every(4, index),
    has_shop: every(5, index),
    is_shop_open_now: every(10, index),
    has_navigation_group: 0,
    navigation_group_id: null,
    ...known[index],
  };
}

export const seedMerchants = (): MerchantDetail[] =>
  Array.from({ length: COUNT }, (_, index) => merchant(index));
