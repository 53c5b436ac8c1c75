/*
 * Builds the fixed list of things that can be subscribed to, and the separate premium packages.
 * Forty ordinary subscriptions are generated by combining businesses with offers, and two premium
 * ones are added by hand. Everything is computed once when the module loads. The index decides
 * each variation, so the same id gives the same subscription on every start.
 */
import type { DebitDay, PremiumPackage } from '#/features/premium/records';
import { address } from '../../responses';

export interface Offered {
  id: number;
  name: string;
  business: string;
  description: string;
  image_name: string;
  business_logo: string;
  amount: number;
  unit: string;
  /** In days. */
  duration: number;
  isRecurring: boolean;
  days: DebitDay[];
  terms: string;
  /** Makes the buyer a premium member. */
  isPremium: boolean;
}

/**
 * These ids are the days themselves, whereas the ids in weekDays are 0 and 1. Compare a day id
 * with undefined instead of testing whether it is truthy, or Saturdays would count as no day.
 */
const monthDays: DebitDay[] = [1, 15, 25].map(day => ({
  id: day,
  name: `The ${day}${day === 1 ? 'st' : 'th'}`,
}));
const weekDays: DebitDay[] = [
  { id: 0, name: 'Saturdays' },
  { id: 1, name: 'The last Saturday of the month' },
];

const businesses: [business: string, picture: string][] = [
  ['Bakery am Markt', 'food-bread'],
  ['Kalahari Fitness', 'people-gym'],
  ['The Namib Courier', 'cards-news'],
  ['Kalahari Tours', 'places-kalahari'],
  ['Oryx Car Wash', 'shops-carwash'],
  ['Coffee at the Station', 'food-coffee'],
  ['Farm Stall Omeya', 'food-vegetables'],
  ['Desert Cinema', 'cards-film'],
];

/**
 * The order matters: ordinary() treats the first offer as weekly and the fourth as a single
 * purchase.
 */
const offers: [name: string, description: string, amount: number][] = [
  ['Bread on Saturdays', 'Two loaves and a dozen eggs, fetched at the counter before noon', 180],
  ['Gym at any hour', 'All machines and the pool, with a towel', 349],
  ['The newspaper at your door', 'Every morning but Sunday', 95.5],
  ['Day pass', 'All trips of one day', 350],
  ['A clean car', 'Once a week, inside and outside', 220],
];

/**
 * Eight businesses and five offers give 40 different pairs, so none repeats. Ids run from 1 to 40
 * and must stay below the premium ids, which start at 51.
 */
const ORDINARY = 40;

/** Id of the subscription that a tile on the home screen opens. */
const GOLD_CLUB = 31;

/**
 * Both lists are cycled by remainder. Index 5 takes the sixth business and the first offer: "Bread
 * on Saturdays from Coffee at the Station", for 180 + 10 = 190. The first five keep the bare offer
 * name. Indexes 17, 26 and 35 are recurring but have no debit day to choose, which exercises that
 * case.
 */
function ordinary(index: number): Offered {
  const [business, image] = businesses[index % businesses.length] as (typeof businesses)[number];
  const [name, description, amount] = offers[index % offers.length] as (typeof offers)[number];
  const id = index + 1;
  const isRecurring = index % offers.length !== 3;
  const isWeekly = index % offers.length === 0;
  return {
    id,
    name: id === GOLD_CLUB ? 'Gold club' : index < offers.length ? name : `${name} from ${business}`,
    business,
    description,
    // One subscription has no picture, and another one no logo.
    image_name: index === 6 ? '' : image,
    business_logo: index === 7 ? '' : `shops-${index}`,
    amount: amount + Math.floor(index / 5) * 10,
    unit: isRecurring ? 'per month' : 'once',
    duration: isRecurring ? 30 : 1,
    isRecurring,
    days: !isRecurring || index % 9 === 8 ? [] : isWeekly ? weekDays : monthDays,
    terms: index % 3 === 1 ? address('/services/terms-conditions') : '',
    isPremium: false,
  };
}

/**
 * Both premium entries share the business, texts and debit days. The isPremium flag is what makes
 * hold() in subscriptions.ts upgrade the buyer's account.
 */
const premium = (id: number, name: string, amount: number, unit: string, duration: number): Offered => ({
  id,
  name,
  business: 'Velmo',
  description: 'More Querl$ and a WIN game with each payment',
  image_name: 'cards-premium',
  business_logo: 'shops-velmo',
  amount,
  unit,
  duration,
  isRecurring: true,
  days: monthDays,
  terms: address('/services/terms-conditions'),
  isPremium: true,
});

export const catalogue: Offered[] = [
  ...Array.from({ length: ORDINARY }, (_, index) => ordinary(index)),
  premium(51, 'Premium Membership', 49, 'per month', 30),
  premium(52, 'Premium Membership for the family', 99, 'per month', 30),
];

/** Packages are paid with the same product type as subscriptions, so their ids must be different. */
export const packages: (PremiumPackage & { amount: number })[] = [
  { id: 101, name: 'One month', description: 'Try it out', amount: 49, image_name: 'cards-month' },
  { id: 102, name: 'One year', description: 'Two months are free', amount: 360, image_name: 'cards-year' },
  {
    id: 103,
    name: 'One year for you and everybody who lives in your house',
    description: 'Up to six people, who needn’t be related',
    amount: 1234.5,
    image_name: 'cards-family',
  },
];

/**
 * Gives undefined for an unknown id, and also for package ids, since packages are not in the
 * catalogue.
 */
export const subscriptionName = (id: number) => catalogue.find(offered => offered.id === id)?.name;
