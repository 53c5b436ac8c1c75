/*
 * Gives each merchant the facts that a shop or directory shows: kind, category, tags, description,
 * town, street, position and phone. A table of trades is parsed once at load, and the tags and
 * categories with their ids are collected from it. profileOf then finds the trade by the
 * merchant's name and derives the rest from the name and the business id, so nothing has to be
 * stored.
 */
import type { Position } from '#/core/formats/places';
import type { KeywordTag, Town } from '#/core/platform/records';
import type { MerchantDetail } from '#/features/pay/records';
import { somewhereIn } from './geography';
import { townNamed } from './places';

/** A kind of business. The shop and the directory describe each merchant with the facts of its trade. */
interface Trade {
  /** Part of the name of each merchant in this trade. */
  name: string;
  /**
   * The value comes from the table by a cast, so the compiler does not notice a misspelt one.
   */
  type: 'EATS' | 'STORE';
  category: string;
  tags: string[];
  description: string;
}

/**
 * One trade per line, with five fields parted by a bar with a blank on both sides; tags are parted
 * by a comma and a blank. The names must be spelt as in the merchants' names, since profileOf
 * searches for them there. The order of lines matters as well: the first trade that fits wins, and
 * categories are numbered from 21 in order of first appearance, so Bakeries is 21, Cafés 22 and
 * Meat & fish 24. The last three trades serve the fixed merchants with Tours, Craft Centre and
 * Mall in their names.
 */
const trades: Trade[] = `
  Bakery | EATS | Bakeries | Bread, Cakes, Breakfast | Bread, rolls and cakes from our own oven, warm from six in the morning.
  Coffee Bar | EATS | Cafés | Coffee, Breakfast, Free Wi-Fi | Beans from our own roaster, and a table by the window to drink them at.
  Grill & Take-away | EATS | Grills | Burgers, Braai, Take-away | Burgers, ribs and chips from an open fire. Ask for the peri-peri sauce.
  Butchery | EATS | Meat & fish | Braai, Biltong, Halal | Meat from farms that we know, cut while you wait, and the biltong of the house.
  Fish Market | EATS | Meat & fish | Fish, Halal, Fresh | What the boats have brought in this morning.
  Ice Cream | EATS | Desserts | Sweets, Vegetarian, Family | Twenty kinds, churned every day, and a playground for those who can't choose.
  Mini Market | STORE | Groceries | Fresh, Open late, Airtime | Whatever you have forgotten, until ten at night.
  Pharmacy | STORE | Health & beauty | Medicine, Baby, Skin care | Prescriptions, advice and all that keeps a family well.
  Hair Studio | STORE | Health & beauty | Hair, Weddings | Braids, cuts and colours, and everything to look after them at home.
  Optics | STORE | Health & beauty | Glasses, Medicine | Frames and lenses, fitted on the same day.
  Garage | STORE | Cars | Repairs, Tyres | Services and repairs of every make, with a price before we begin.
  Car Wash | STORE | Cars | Cleaning, Family | Washed by hand, inside and out, while you have a coffee.
  Fuel Station | STORE | Cars | Open late, Airtime, Coffee | Fuel, gas bottles and a shop that never closes for long.
  Hardware | STORE | Home & garden | Tools, Paint | Tools, paint and screws by the piece, and somebody who knows which.
  Nursery | STORE | Home & garden | Plants, Handmade | Trees and herbs that have grown up in this climate.
  Laundry | STORE | Home & garden | Cleaning | Washed and ironed by tomorrow.
  Phone Repairs | STORE | Electronics | Repairs, Airtime | New screens and batteries within the hour.
  Bookshop | STORE | Books & toys | School, Gifts | School books, novels, and a corner to read in.
  Toys | STORE | Books & toys | Gifts, Family, Baby | Wooden cars, kites and puzzles, made to last longer than childhood.
  Shoes & Leather | STORE | Fashion | Handmade, Repairs | Boots of kudu leather, made and mended here.
  Fabrics | STORE | Fashion | Handmade, Weddings | Prints by the metre, and a tailor next door.
  Bicycles | STORE | Sports | Repairs, Family | Bicycles for gravel, sand and the way to school.
  Sports | STORE | Sports | School, Gifts | Balls, boots and shirts for every team in town.
  Vet Clinic | STORE | Pets | Medicine, Fresh | Food and medicine for all who can't say where it hurts.
  Guest House | STORE | Travel | Breakfast, Free Wi-Fi | Gifts from the region, and a room if you would rather stay.
  Tours | STORE | Travel | Family, Gifts | Into the dunes at sunrise and back for lunch.
  Craft Centre | STORE | Gifts | Handmade, Gifts | Baskets, beads and carvings, sold by those who make them.
  Mall | STORE | Groceries | Fresh, Family, Gifts | Sixty shops under one roof, and one cart for all of them.
`
  .trim()
  .split('\n')
  .map(line => {
    // The defaults satisfy the compiler, for which a part may be undefined. A line with a bar too
    // few would pass without an error and lack its description.
    const [name = '', type, category = '', tags = '', description = ''] = line.trim().split(' | ');
    return { name, type: type as Trade['type'], category, tags: tags.split(', '), description };
  });

/**
 * The set drops repeated tags, and sorting comes before numbering: Airtime is 11, Baby 12, Biltong
 * 13. A new tag therefore moves the ids of those that sort after it.
 */
export const keywordTags: KeywordTag[] = [...new Set(trades.flatMap(({ tags }) => tags))]
  .sort()
  .map((name, index) => ({ id: 11 + index, name }));

/** Categories of the businesses in the shop. */
export const shopCategories = [
  ...new Map(trades.map(({ type, category }) => [category, { type, description: category }])).values(),
].map((category, index) => ({ id: 21 + index, ...category }));

/**
 * Tags are plain words in Trade but objects with ids here, hence the Omit.
 */
export interface Profile extends Omit<Trade, 'name' | 'tags'> {
  tags: KeywordTag[];
  town: Town;
  position: Position;
  /** House and street. */
  address: string;
  /**
   * Missing for business ids that 8 divides, so users of a profile must cope without it.
   */
  phone?: string;
}

/** The profile is derived from the merchant's id and name, so that it is the same each time. */
export function profileOf({ business_id, name }: MerchantDetail): Profile {
  // The search is by part of the name and respects case: Bakery am Markt contains Bakery. A name
  // without any known trade falls back to the first line of the table.
  const { tags, ...trade } = trades.find(({ name: kind }) => name.includes(kind)) ?? (trades[0] as Trade);
  // Takes what follows the last comma, so a name ending in ", Walvis Bay" gives Walvis Bay. The
  // fixed merchants have no comma in their names and land in Windhoek, even the one that mentions
  // Oshakati.
  const town = townNamed(name.match(/, ([^,]+)$/)?.[1] ?? 'Windhoek');
  // Takes the address out, so that position holds just latitude and longitude. Business id 2101
  // gets house 128 in the twelfth street of its town.
  const { address, ...position } = somewhereIn(town.name, business_id);
  return {
    ...trade,
    tags: keywordTags.filter(tag => tags.includes(tag.name ?? '')),
    town,
    position,
    address,
    phone: business_id % 8 ? `+264 61 ${200_000 + ((business_id * 7) % 90_000)}` : undefined,
  };
}
