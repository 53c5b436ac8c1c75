import type { KeywordTag } from '#/core/platform/records';
import type { FeedCategory, FeedMedia } from '#/features/feed';
import type { MerchantDetail } from '#/features/pay/records';
import { demoUsers } from '../../demoUsers';
import { pick } from '../../pick';
import type { Person } from '../chat/conversations';
import { townspeople } from '../chat/people';
import { feedCategories } from '../feed/categories';
import { mediaNamed } from '../feed/posts';
import { townsOf } from '../places/places';

export interface Listing {
  id: number;
  /** Ids in the category tree, including that of the marketplace type. */
  categories: number[];
  group: 'SHOP' | 'PROPERTY' | 'CAR' | 'AGRICULTURE' | 'RAFFLE' | 'AUCTION';
  name: string;
  description: string;
  poster: Person;
  /** The business in whose name the listing was published. */
  business?: MerchantDetail;
  town: number;
  tags: KeywordTag[];
  media: FeedMedia[];
  /** In a raffle, the price of one ticket. */
  price: number;
  minimumBid: number;
  currentBid: number;
  /** Timestamp in milliseconds, for raffles and auctions. */
  endsAt?: number;
  facts: object | null;
  /** Tickets or pieces that can still be bought. */
  left: number;
  total: number;
  isPending: boolean;
  /** Choices of the poster. Sample listings have none, so `marketplace.ts` chooses for them. */
  acceptCall?: boolean;
  acceptBid?: boolean;
  hearts: Set<number>;
}

interface Ware {
  type: number;
  /** Categories below the type, the widest first. */
  categories: FeedCategory[];
  name: string;
  price: number;
  tags: string[];
  description: string;
}

const wares = `
  1 Electronics: Phones | Phone with two cameras | 2,450 | new, warranty | In its box, with a charger and a cover. The battery lasts two days.
  1 Electronics: Sound | Loudspeaker for the garden | 890 | solar | Loud enough for a wedding, and it charges in the sun.
  1 Furniture: Living room | Table of camel thorn wood | 6,800 | handmade | Seats eight. Made from dead wood by a carpenter in our street.
  1 Furniture: Bedroom | Bunk bed | 1,950 | family | Both have moved out. The ladder is as good as new.
  1 Clothes: Women | Wedding dress | 3,200 | handmade | Worn once, for eleven hours. Size 38, with a train of two metres.
  1 Clothes: Men | Boots of kudu leather | 1,150 | new, handmade | Sizes 36 to 46. Come and try them on.
  1 Garden | Water tank, 2,500 litres | 2,980 | new | Delivered within the town, set up on your stand.
  1 Garden | Braai made from a drum | 450 | handmade | Seasoned by many Sundays.
  2 Houses | House with a view over the town | 2,850,000 | family, solar | Quiet street, borehole, room for two cars and a large dog. The school is around the corner.
  2 Flats | Flat near the station | 980,000 | new | First floor, balcony to the east, and the train can't be heard.
  2 Farms | Farm with three dams | 9,400,000 | solar | 4,200 hectares, fenced, with a house that has stood for a hundred years.
  2 Land | Plot above the river | 640,000 | family | Water and power are at the fence. Plans for a house come with it.
  7 Houses | House with a garden to rent | 12,500 | family | From the first of next month, for a year or longer. Pets are welcome.
  7 Flats | Flat for two to rent | 7,800 | solar | Furnished, with fibre and a place to park.
  7 Rooms | Room for a student | 2,900 | family | Breakfast on Sundays. Ten minutes on foot to the university.
  3 Cars | Small car for the town | 89,500 | automatic, warranty | One owner, every service in the book, and new tyres since June.
  3 Cars | Station wagon | 134,000 | diesel, family | Takes five people, two bicycles and the dog.
  3 Bakkies | Double cab bakkie | 285,000 | diesel, 4x4 | Long-range tank, canopy and a winch that was never needed.
  3 Bakkies | Single cab bakkie | 118,000 | diesel | An honest farm car: some scratches, nothing that rattles.
  3 Motorcycles | Motorcycle for gravel roads | 64,000 | new | Went around the country once and wants to go again.
  3 Trailers | Trailer with a tent on top | 42,500 | 4x4, family | Kitchen, fridge and beds for four. Unfolds in five minutes.
  5 Livestock: Cattle | Young Nguni bull | 24,000 | organic | Calm, vaccinated, with papers. His father can be seen here.
  5 Livestock: Goats & sheep | Ten Boer goats | 18,500 | organic | Two rams and eight ewes, all tagged.
  5 Livestock: Chickens | Hens that lay | 120 | organic | Each. They know their way home in the evening.
  5 Machines | Tractor, 60 horse powers | 198,000 | diesel | 3,400 hours, plough and trailer come with it.
  5 Machines | Pump for a borehole | 14,200 | solar, new | Lifts a thousand litres an hour from eighty metres.
  5 Feed | Lucerne, by the bale | 95 | organic | Dry, under roof. We load, you drive.
  5 Harvest | Dates from the south | 60 | organic | A kilogram. Picked last week.
  9 | Weekend at the sea for two | 25 | family | Two nights with breakfast, and a boat trip to the seals.
  9 | Bicycle for gravel | 10 | new | The shop fits it to the winner.
  9 | A year of bread | 15 | family | Two loaves a week, from any baker in town.
  9 | Solar lamp and radio | 5 | solar, new | For the next time that the power is gone.
  10 | Painting of the desert | 1,500 | handmade | Oil on canvas, 90 by 120. The painter will be there.
  10 | Clock of the old station | 4,000 | handmade | It has told the time since 1912, and was wrong only twice.
  10 | Wheel of an ox wagon | 650 | handmade | For the garden, the wall or a very large table.
  10 | Guitar with a story | 900 | handmade | The story comes with it.
`
  .trim()
  .split('\n')
  .map((line): Ware => {
    const [kind = '', name = '', price = '', tags = '', description = ''] = line.trim().split(' | ');
    const [type = '', ...words] = kind.trim().split(' ');
    const named = (among: FeedCategory | undefined, wanted?: string) =>
      among?.subcategories?.find(entry => entry.name === wanted);
    const [wide, narrow] = words.join(' ').split(': ');
    const category = named(
      feedCategories.find(({ id }) => id === Number(type)),
      wide,
    );
    return {
      type: Number(type),
      categories: [category, named(category, narrow)].filter(found => found !== undefined),
      name,
      price: Number(price.replaceAll(',', '')),
      tags: tags.split(', '),
      description,
    };
  });

export const listingTags: KeywordTag[] = [...new Set(wares.flatMap(({ tags }) => tags))].map(
  (name, index) => ({ id: 701 + index, name }),
);

/** The tags that goods of this marketplace type have. */
export const tagsOf = (kind: number): KeywordTag[] =>
  listingTags.filter(({ name = '' }) => wares.some(({ type, tags }) => type === kind && tags.includes(name)));

const groups: Record<number, Listing['group']> = {
  1: 'SHOP',
  2: 'PROPERTY',
  3: 'CAR',
  5: 'AGRICULTURE',
  7: 'PROPERTY',
  9: 'RAFFLE',
  10: 'AUCTION',
};

const FIRST = 7001;
/** How many listings each type has: enough for three pages. */
const COUNT = 28;
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** The first auction ends within a minute, to watch the countdown. Every seventh listing is over. */
const ends = (index: number) =>
  Date.now() + (index === 0 ? 0.8 * MINUTE : index % 7 === 6 ? -DAY : (index % 9) * DAY + 200 * MINUTE);

const pictures: Record<Listing['group'], string> = {
  SHOP: 'shops',
  PROPERTY: 'places',
  CAR: 'places',
  AGRICULTURE: 'food',
  RAFFLE: 'shops',
  AUCTION: 'shops',
};

const mediaOf = (group: Listing['group'], id: number): FeedMedia[] =>
  id % 10 === 9
    ? []
    : Array.from({ length: 1 + (id % 4) }, (_, index) => ({
        ...mediaNamed(index === 2 ? `clips/${id}` : `${pictures[group]}-${id}-${index}`, index === 2),
        default: index === 1 ? 1 : 0,
      }));

function factsOf(group: Listing['group'], { categories: [category], type }: Ware, index: number) {
  if (group === 'CAR')
    return {
      // Trailers have neither a transmission nor fuel.
      transmissionType: category?.name === 'Trailers' ? null : pick(['Manual', 'Automatic'], index),
      fuelType: category?.name === 'Trailers' ? null : pick(['Diesel', 'Petrol'], index),
      yearRegistered: 2012 + (index % 13),
    };
  if (group === 'PROPERTY')
    return category?.name === 'Land'
      ? null
      : {
          bedrooms: 1 + (index % 5),
          garages: index % 3,
          bathrooms: 1 + (index % 2),
          forSale: Number(type === 2),
          forRent: Number(type === 7),
        };
  return null;
}

/** Added to the names of listings with the same goods. */
const marks = [
  '',
  ', as good as new',
  ', must go this week',
  ', second hand',
  ', price negotiable',
  ', the last one',
  ', collect only',
];

/** The sample listings, one marketplace type after the other. */
export function seedListings(merchants: MerchantDetail[]): Listing[] {
  const people: Person[] = townspeople;
  const towns = townsOf(129);
  const { johannes, frieda } = demoUsers;
  let id = FIRST;
  const listings = Object.keys(groups).flatMap(key => {
    const type = Number(key);
    const group = groups[type] as Listing['group'];
    const own = wares.filter(ware => ware.type === type);
    return Array.from({ length: COUNT }, (_, index): Listing => {
      const ware = pick(own, index);
      const round = Math.floor(index / own.length);
      const isTimed = group === 'RAFFLE' || group === 'AUCTION';
      const business = group === 'SHOP' && index % 2 === 0 ? pick(merchants, index / 2) : undefined;
      const total = group === 'RAFFLE' ? 50 + 25 * (index % 3) : 3;
      id += 1;
      return {
        id,
        categories: [type, ...ware.categories.map(category => category.id)],
        group,
        name: `${ware.name}${marks[round] ?? `, ${round}`}`,
        description: ware.description,
        poster: business ? (index === 0 ? frieda : pick(people, index)) : pick(people, id * 3),
        business,
        town: pick(towns, index * 2).id,
        tags: listingTags.filter(({ name = '' }) => ware.tags.includes(name)),
        media: mediaOf(group, id),
        price: Math.round(ware.price * (1 - round * 0.04)),
        minimumBid: group === 'RAFFLE' ? 0 : Math.round(ware.price * 0.8),
        currentBid: index % 3 === 1 && group !== 'RAFFLE' ? Math.round(ware.price * 0.85) : 0,
        endsAt: isTimed ? ends(group === 'RAFFLE' ? index + 1 : index) : undefined,
        facts: factsOf(group, ware, index),
        left: group === 'RAFFLE' && index % 2 === 0 ? 5 + index : total,
        total,
        isPending: false,
        hearts: new Set(),
      };
    });
  });
  const pending = listings.find(({ group }) => group === 'CAR');
  if (pending)
    listings.unshift({
      ...pending,
      id: FIRST,
      name: 'Bakkie of my grandfather',
      description: 'It starts every morning, and so did he.',
      poster: johannes,
      hearts: new Set(),
      isPending: true,
    });
  return listings;
}
