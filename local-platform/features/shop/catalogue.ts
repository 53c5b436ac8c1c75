/*
 * Generates the products and product categories of a shop from a compact text table, without
 * storing them. The table is parsed once when the module loads; shelvesAt then picks the shelves
 * for a shop, and productsOf turns their entries into full products with ids, pictures and
 * options. Everything depends on positions and fixed lists, never on chance, which is why carts
 * can keep just a product id and look the product up again. Reordering shelves or products
 * therefore changes ids.
 */
import type {
  CatalogueProduct,
  ProductCategory,
  ProductModifier,
  ProductOption,
  ProductVariant,
} from '#/features/shop/records';
import type { Shop } from './businesses';

/** The products of all shops are generated on request, and are the same each time. */

/** A group of products. */
interface Shelf {
  name: string;
  items: [name: string, price: number][];
}

/** What each kind of business sells: "Category | shelf: product price, product price / shelf: ..." */
export const shelvesOf = new Map(
  `
  Bakeries | bread: Farm loaf 28, Rye bread 42, Seed rolls 24, Baguette 22, Brötchen 4.5 / cakes: Apple crumble 38, Chocolate cake 45, Cheesecake 42, Koeksisters 18 / breakfast: Omelette 65, Muesli with yoghurt 55, Croissant 24
  Cafés | coffee: Flat white 32, Espresso 24, Cappuccino 34, Iced coffee 42 / to eat: Toasted sandwich 58, Carrot cake 44, Scone with cream 36
  Grills | burgers: Cheese burger 79, Chicken burger 74, Veggie burger 69, Double burger 109 / from the fire: Spare ribs 145, Kapana 60, Quarter chicken 72, Boerewors roll 45 / drinks: Cola 18, Ginger beer 22, Still water 14
  Meat & fish | meat: Lamb chops 165, Beef mince 98, Boerewors 110, Game fillet 240 / snacks: Biltong 85, Droëwors 78 / fish: Hake 92, Kingklip 168, Snoek 74
  Desserts | ice cream: Vanilla 22, Marula 26, Chocolate 24, Mango 24 / sundaes: Banana split 58, Brownie sundae 64
  Groceries | fresh: Apples 32, Tomatoes 24, Spinach 18, Milk 22, Eggs 48 / cupboard: Maize meal 64, Rice 45, Sugar 28, Cooking oil 62 / household: Washing powder 89, Candles 26, Matches 5
  Health & beauty | medicine: Headache tablets 34, Cough syrup 58, Plasters 26 / care: Sun cream 145, Shampoo 78, Hand cream 52 / baby: Nappies 189, Wet wipes 42
  Cars | parts: Wiper blades 160, Brake fluid 95, Spark plugs 85 / care: Car shampoo 68, Chamois 79, Air freshener 24
  Home & garden | tools: Hammer 145, Screwdriver set 189, Tape measure 65 / garden: Aloe 55, Potting soil 78, Watering can 99 / paint: White, 5 litres 420, Brush 45
  Electronics | phones: Screen protector 89, Charger 145, Power bank 299 / repairs: New battery 450, New screen 980
  Books & toys | school: Exercise book 12, Pencil case 58, Atlas 220 / reading: Novel 185, Picture book 140 / toys: Wire car 160, Kite 95, Puzzle 120
  Fashion | shoes: Kudu boots 980, Sandals 240, Laces 25 / fabrics: Print, one metre 85, Linen, one metre 140
  Sports | balls: Football 260, Netball 240 / clothes: Team shirt 320, Socks 60 / bicycles: Inner tube 75, Helmet 450
  Pets | food: Dog food 240, Cat food 190, Bird seed 45 / care: Flea collar 120, Brush 65
  Travel | gifts: Postcards 15, Wooden giraffe 180, Desert honey 95 / on the way: Hat 220, Water bottle 140
`
    .trim()
    .split('\n')
    .map((line): [string, Shelf[]] => {
      // The separators need their spaces: " | " ends the category and " / " ends a shelf. The
      // category must match the description of a shop category exactly, or its shops end up
      // without products.
      const [category = '', shelves = ''] = line.trim().split(' | ');
      return [category, shelves.split(' / ').map(readShelf)];
    }),
);

/**
 * The shelf name ends at the first colon. In "White, 5 litres 420" the 5 isn't taken for the
 * price, because neither a comma nor the end of the text follows it; the result is "White, 5
 * litres" at 420.
 */
function readShelf(text: string): Shelf {
  const [name = '', items = ''] = text.split(': ');
  // Product names can contain commas, so the price marks the end of a product.
  const products = [...items.matchAll(/(.+?) (\d[\d.]*)(?:, |$)/g)];
  return { name, items: products.map(([, product = '', price]) => [product, Number(price)]) };
}

/**
 * Texts of different lengths, handed out in turn by productsOf.
 */
const descriptions = [
  'Made this morning.',
  'A favourite of the house, and it has been one for years.',
  '',
  'Local, fresh and worth the walk. We buy it from people whom we have known for a long time, pay them fairly and sell it on the same day; what is left in the evening goes to the school around the corner.',
  'Ask us if you are allergic to anything.',
];

/**
 * Numbers the options upwards from a start value: options(11, ...) makes Beef 11, Kudu 12 and
 * Chickpea 13. The start values are spaced so that ids don't overlap between groups.
 */
const options = (from: number, list: [name: string, price: number][]): ProductOption[] =>
  list.map(([name, price], index) => ({ id: from + index, name, price }));

/**
 * The patty is a RADIO group, so the cart refuses a burger without one; the meal is optional.
 * Prices are added to that of the product, and 0 means no surcharge.
 */
const variants: ProductVariant[] = [
  {
    id: 1,
    name: 'Your patty',
    type: 'RADIO',
    options: options(11, [
      ['Beef', 0],
      ['Kudu', 25],
      ['Chickpea', 0],
    ]),
  },
  { id: 2, name: 'Make it a meal', type: 'TOGGLE', options: options(21, [['Chips and a drink', 35]]) },
];

/**
 * Extras can be ordered several times each, since a STEPPER carries a quantity. Sauces are simply
 * on or off.
 */
const modifiers: ProductModifier[] = [
  {
    id: 3,
    name: 'Extras',
    type: 'STEPPER',
    options: options(31, [
      ['Cheese', 12],
      ['Bacon', 18.5],
    ]),
  },
  {
    id: 4,
    name: 'Sauces',
    type: 'CHECKBOX',
    options: options(41, [
      ['Peri-peri', 5],
      ['Mushroom', 15],
      ['None, please', 0],
    ]),
  },
];

const sizes: ProductVariant[] = [
  {
    id: 5,
    name: 'Size',
    type: 'RADIO',
    options: options(51, [
      ['Small', 0],
      ['Large', 10],
    ]),
  },
];

/** The products as the platform sends them: flags are numbers. */
export type Product = Omit<CatalogueProduct, 'additional_options'> & {
  /**
   * The position of the shelf counted from 1, the same number as the id in categoriesOf.
   */
  category: number;
  additional_options: number;
};

type Choices = Pick<Product, 'variants' | 'modifiers'>;

/**
 * Goes by the name of the shelf, so renaming "burgers" or "coffee" in the table would take away
 * their options. The shelves of the mall keep these names and get the same options.
 */
function choicesOf(shelf: string): Choices {
  if (shelf === 'burgers') return { variants, modifiers };
  return { variants: shelf === 'coffee' ? sizes : [], modifiers: [] };
}

const makers =
  'Namib,Okavango,Protea,Marula,Dune,Oryx,Baobab,Etosha,Sunbird,Kudu,Harbour,Lagoon,Flamingo,Acacia,Pelican,Mopane,Amber,Weaver'.split(
    ',',
  );

const MALL = 2100;
const MALL_PRODUCTS = 2000;
/** Id of a business whose shop is still empty. */
const CRAFTS = 2103;

/**
 * An ordinary shop sells what its category has in the table, or nothing if the category isn't
 * listed. The shop with the id MALL gets the shelves of all categories, filled up to
 * MALL_PRODUCTS.
 */
function shelvesAt({ id, category }: Shop): Shelf[] {
  if (id === CRAFTS) return [];
  if (id !== MALL) return shelvesOf.get(category.description) ?? [];
  const everything = [...shelvesOf.values()].flat();
  // Repeat all products for one maker after the other until there are enough.
  let left = MALL_PRODUCTS;
  // Empty copies of the shelves in the same order, so that the index finds the matching shelf and
  // the parsed table stays unchanged.
  const full = everything.map(({ name }) => ({ name, items: [] as Shelf['items'] }));
  // The slice cuts the last shelf short when fewer products are left than it has. Once nothing is
  // left, it is empty and the remaining rounds add nothing.
  for (const maker of [...makers, ...makers.map(name => `${name} & Sons`)])
    for (const [index, { items }] of everything.entries())
      for (const [item, price] of items.slice(0, left)) {
        full[index]?.items.push([`${maker} ${item}`, price]);
        left -= 1;
      }
  return full;
}

/** How many product ids each shelf can use. */
const SHELF = 1000;

/**
 * Numbering starts at 1 because the product search treats category 0 as no filter.
 */
export const categoriesOf = (shop: Shop): ProductCategory[] =>
  shelvesAt(shop).map(({ name }, index) => ({ id: index + 1, description: name }));

/**
 * Builds the whole list anew on each call, so a caller that needs several products should call it
 * once and search the result, as linesOf does.
 */
export function productsOf(shop: Shop): Product[] {
  const picture = shop.type === 'EATS' ? 'food' : 'shops';
  return shelvesAt(shop).flatMap(({ name: shelf, items }, shelfIndex) =>
    items.map(([name, amount], index): Product => {
      // Shop, shelf and position each have their own digits: shop 2100, shelf 2, position 3 gives
      // 210002003. Ids stay unique while a shop has at most 100 shelves and a shelf at most SHELF
      // products.
      const id = (shop.id * 100 + shelfIndex) * SHELF + index;
      const choices = choicesOf(shelf);
      // Four pictures per shelf are used in turn: position 5 on the shelf "to eat" of an EATS shop
      // gives "food-to-eat-1".
      const file = `${picture}-${shelf}-${index % 4}`.replaceAll(' ', '-');
      // Positions 5, 11 and so on have no media. Of the others, those divisible by 3 start with a
      // video, and the rest have just the two images. The second product of the first shelf is the
      // featured one.
      return {
        id,
        name,
        amount,
        description: descriptions[(index + shelfIndex) % descriptions.length] as string,
        category: shelfIndex + 1,
        media:
          index % 6 === 5
            ? []
            : ([
                { file_name: `${file}-making-of`, media_type: 'VIDEO', default: 0 },
                { file_name: file, media_type: 'IMAGE', default: 1 },
                { file_name: `${file}-served`, media_type: 'IMAGE', default: 0 },
              ].slice(index % 3 ? 1 : 0) as Product['media']),
        is_feature: index === 1 && shelfIndex === 0 ? 1 : 0,
        additional_options: choices.variants.length ? 1 : 0,
        ...choices,
      };
    }),
  );
}
