/*
 * Builds the sample vouchers from a table of deals and the list of merchants. Each merchant gets
 * one offer in each family, and its deal is found by a word in its name. Price, flags and dates
 * follow from the merchant's position, so the same merchants in the same order give the same
 * offers, apart from the dates. The category lists are also what the stamp cards send.
 */
import type { MerchantDetail } from '#/features/pay/records';
import type { Category, ExclusiveReward, OfferVoucher } from '#/features/wallet/records';
import { wallClock } from '../../wallClock';

export type Family = 'GRABVOUCHER' | 'GIFTVOUCHER';

export interface Offer extends OfferVoucher {
  value_now: number;
  family: Family;
  business_id: number;
  business_name: string;
  category_id: number;
  /** A gift for somebody else. One GRABVOUCHER is a gift too. */
  is_gift: boolean;
}

/**
 * The ids run from 1 to 5 in one family and from 11 to 15 in the other, so an id also tells the
 * family. Both lists must keep the same length and order, because a deal has one category index
 * for the two of them.
 */
export const categories: Record<Family, Category[]> = {
  GRABVOUCHER: named(1, 'food & drink', 'shopping', 'health & beauty', 'trips & stays', 'home & car'),
  GIFTVOUCHER: named(11, 'treats', 'presents', 'wellness', 'getaways', 'for the house'),
};

function named(first: number, ...names: string[]): Category[] {
  return names.map((name, index) => ({ id: first + index, name }));
}

interface Deal {
  /** A word in the names of the businesses that offer it. */
  trade: string;
  /**
   * Name of the offer as a GRABVOUCHER; `gift` is its name as a GIFTVOUCHER.
   */
  grab: string;
  gift: string;
  /** Index of its category. */
  category: number;
  /**
   * The price before any discount, the same for both families.
   */
  value: number;
  picture: string;
}

/**
 * One deal a line, with the columns in the order of the fields of `Deal`. The order of the lines
 * matters too: the first trade found in a merchant's name wins, and the first line serves
 * merchants that match none.
 */
const deals: Deal[] = `
  Bakery | Coffee and a cinnamon roll | A cake with a name on it | 0 | 65 | food-cake
  Tours | Sundowner drive for two | A day in the dunes | 3 | 1450 | places-dunes
  Craft Centre | Any basket woven by the women of the villages north of the river, large or small | A hand-carved bowl with its carver's name burnt into the wood, wrapped for the journey | 1 | 480 | shops-baskets
  Mall | Two hours of parking | A morning of shopping | 1 | 250 | shops-mall
  Pharmacy | Sun lotion, two for one | A first-aid kit | 2 | 180 | shops-lotion
  Butchery | A kilogram of boerewors | The braai box | 0 | 320 | food-braai
  Garage | Brake check | An oil change | 4 | 400 | shops-garage
  Hardware | Paint for one room | A tool box | 4 | 690 | shops-tools
  Bookshop | Third book free | A year of new novels | 1 | 900 | shops-books
  Coffee Bar | Your tenth flat white | Ten coffees | 0 | 350 | food-coffee
  Hair Studio | Wash, cut and dry | A new look | 2 | 280 | people-hair
  Optics | Eye test | A pair of sunglasses | 2 | 750 | people-optics
  Car Wash | Inside and out | A car like new | 4 | 160 | shops-wash
  Grill | Burger with chips | Dinner for four | 0 | 540 | food-burger
  Laundry | Five shirts ironed | A month without ironing | 4 | 220 | shops-laundry
  Guest House | Sunday night half price | A weekend for two | 3 | 1800 | places-lodge
  Fish Market | Catch of the day | The seafood platter | 0 | 450 | food-fish
  Shoes | Soles for any boots | Hand-made sandals | 1 | 560 | shops-shoes
  Phone Repairs | A new screen protector | A battery that lasts | 4 | 199 | shops-phones
  Nursery | Three tomato plants | A lemon tree | 4 | 145 | places-garden
  Toys | A kite | The big building set | 1 | 630 | shops-toys
  Bicycles | Puncture mended | A first bicycle | 1 | 1999.5 | shops-bicycles
  Fuel Station | Ten litres on top | A full tank | 4 | 850 | shops-fuel
  Fabrics | Two metres of any cotton | A dress made to measure | 1 | 720 | shops-fabrics
  Ice Cream | One scoop more | A birthday tub | 0 | 95 | food-icecream
  Vet Clinic | Vaccination for your dog | A basket for the cat | 4 | 260 | people-vet
  Sports | Strings for your racket | A football for the team | 1 | 340 | shops-sports
  Mini Market | Bread and milk | A basket of fruit | 0 | 130 | food-fruit
`
  .trim()
  .split('\n')
  .map(line => {
    // The separator includes its spaces, so a text may contain a bare bar but not one between
    // spaces, which would shift the columns after it.
    const [trade = '', grab = '', gift = '', category, value, picture = ''] = line.trim().split(' | ');
    return { trade, grab, gift, category: Number(category), value: Number(value), picture };
  });

const rewards: ExclusiveReward[] = [
  {
    hex_color_background: '1E9E7A',
    hex_color_name: 'ffffff',
    description: 'Earn double Querl$ with every visit',
    image_name: 'cards-coins.png',
  },
  {
    hex_color_background: '000000',
    hex_color_name: 'F7CA19',
    description: 'Gold card holders get a free drink',
    image_name: '',
  },
];

const DAY = 86_400_000;
/**
 * Must not exceed 100, because the ids of the second family start 100 after those of the first.
 */
const HOW_MANY = 28;

/**
 * Gives 1 for the last of each group of `nth`: with 6, that is for the indexes 5, 11, 17 and 23.
 * It returns a number and not a boolean, as the flags of an offer are sent that way.
 */
const flagEvery = (nth: number, index: number) => (index % nth === nth - 1 ? 1 : 0);

/** Offers of the first merchants, enough for three pages of each family. */
export function seedOffers(merchants: MerchantDetail[]): Offer[] {
  const known = merchants.slice(0, HOW_MANY);
  // `place` is 0 or 1, so the ids run from 700 to 727 and from 800 to 827. With fewer merchants
  // both ranges just end earlier.
  return (['GRABVOUCHER', 'GIFTVOUCHER'] as const).flatMap((family, place) =>
    known.map((merchant, index) => offerOf(merchant, family, 700 + place * 100 + index, index)),
  );
}

function offerOf(merchant: MerchantDetail, family: Family, id: number, index: number): Offer {
  // The comparison is case-sensitive and finds the word anywhere in the name.
  const deal = deals.find(({ trade }) => merchant.name.includes(trade)) ?? (deals[0] as Deal);
  const isGift = family === 'GIFTVOUCHER';
  // Gifts are always 10 percent off. The others go through 15, 20, 25 and 30 percent by index.
  const discount = isGift ? 10 : 15 + (index % 4) * 5;
  // Every third GRABVOUCHER costs nothing, beginning with the first. A gift is never free.
  const isFree = !isGift && index % 3 === 0;
  const name = isGift ? deal.gift : deal.grab;
  // A deal of 1450 at index 1 costs 1450 * 80 / 100 = 1160 as a GRABVOUCHER and 1305 as a gift. A
  // free offer keeps its old value next to a price of 0 and a discount of 100. A higher index
  // means an older offer that ends later: index 0 was made a day ago and ends in 20 days. The
  // rewards go to the indexes 4, 9, 14 and so on, which are even and odd by turns and so alternate
  // between the two.
  return {
    id,
    family,
    business_id: merchant.business_id,
    business_name: merchant.name,
    category_id: categories[family][deal.category]?.id ?? 0,
    is_gift: isGift || index === 10,
    name,
    short_detail: merchant.name,
    detail: `${name}: show the voucher before you order. One for each visit, and not together with other offers. ${merchant.name} is glad to see you.`,
    image_name: merchant.image_logo_name,
    image_cover_name: flagEvery(9, index) ? null : deal.picture,
    created_at: wallClock(Date.now() - (index + 1) * DAY),
    end_date: wallClock(Date.now() + (index + 20) * DAY),
    value_was: deal.value,
    value_now: isFree ? 0 : (deal.value * (100 - discount)) / 100,
    discount: isFree ? 100 : discount,
    value_premium_save: Math.round(deal.value / 5),
    is_feature: flagEvery(6, index),
    is_premium: flagEvery(8, index),
    is_user_premium: false,
    exclusive_reward: flagEvery(5, index) ? rewards[index % 2] : null,
  };
}
