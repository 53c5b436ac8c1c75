/*
 * Turns merchants that have a shop into full shop records, with pictures, opening hours, waiting
 * times and the fields used for filtering. Whatever the merchant's profile doesn't supply is
 * derived from the business id by remainders, so the same merchant gives the same shop each time.
 * The shop feature uses the result to seed its state.
 */
import type { MerchantDetail } from '#/features/pay/records';
import type { OperatingHoursEntry, ShopBusiness, ShopCategory, ShopType } from '#/features/shop/records';
import type { PlatformState } from '../../platform';
import { address } from '../../responses';
import { profileOf, shopCategories } from '../places/businesses';

/** A merchant with a shop, and the fields by which shops are filtered. */
export interface Shop extends ShopBusiness {
  id: number;
  closed: boolean;
  type: ShopType;
  category: ShopCategory;
  town: ReturnType<typeof profileOf>['town'];
  tags: number[];
}

const icons: Record<string, string> = {
  Bakeries: 'croissant',
  Cafés: 'coffee',
  Grills: 'flame',
  'Meat & fish': 'fish',
  Desserts: 'ice-cream-cone',
  Groceries: 'shopping-basket',
  'Health & beauty': 'heart-pulse',
  Cars: 'car',
  'Home & garden': 'hammer',
  Electronics: 'smartphone',
  'Books & toys': 'book-open',
  Fashion: 'shirt',
  Sports: 'trophy',
  Pets: 'paw-print',
  Travel: 'plane',
  Gifts: 'gift',
};

/**
 * A category without an entry in the icon table still appears, but with an empty image address.
 */
export const categoriesOfType = (type: string): ShopCategory[] =>
  shopCategories
    .filter(category => category.type === type)
    .map(({ id, description }) => ({
      id,
      description,
      image_url: icons[description] ? address(`/cdn/image/upload/v1/line-${icons[description]}`) : '',
    }));

/**
 * Covers days 1 to 6, so a seventh day has no entry at all. Day 6 closes earlier than the others.
 */
const hours = (opensAt: string): OperatingHoursEntry[] =>
  [1, 2, 3, 4, 5, 6].map(day_of_the_week => ({
    day_of_the_week,
    open_at: `${opensAt}:00`,
    close_at: day_of_the_week === 6 ? '13:00:00' : '17:30:00',
  }));

/**
 * For example, id 2103 leaves 0 when divided by 3 and 6 when divided by 9, so it opens at 07:30
 * and has no slider images. Its affordability is 3, collection takes 10 + 3 x 5 = 25 minutes and
 * delivery 30 + 3 x 5 = 45.
 */
function shopOf(merchant: MerchantDetail): Shop {
  const { business_id: id, name, image_logo_name, is_shop_open_now } = merchant;
  const { type, category, tags, town, address: street, phone, description } = profileOf(merchant);
  const opensAt = id % 3 ? '08:00' : '07:30';
  const picture = type === 'EATS' ? 'food' : 'shops';
  return {
    id,
    name,
    image_logo_name,
    slider_images:
      id % 9 === 6
        ? []
        : [
            { file_name: `${picture}-counter-${id}`, media_type: 'IMAGE', default: 0 },
            { file_name: `shops-front-${id}`, media_type: 'IMAGE', default: 1 },
          ],
    velmo_tags: tags.map(({ id: tag, name: tag_name = '' }) => ({ id: tag, tag_name })),
    affordability: id % 5,
    average_collection_time_in_minutes: 10 + (id % 4) * 5,
    average_delivery_time_in_minutes: 30 + (id % 5) * 5,
    closed: !is_shop_open_now,
    opens_at: is_shop_open_now ? null : opensAt,
    description,
    business_operating_hours: hours(opensAt),
    primary_contact_number: phone ? { value: phone } : null,
    location: { name: `${street}, ${town.name}` },
    type,
    category: shopCategories.find(known => known.description === category) as ShopCategory,
    town,
    tags: tags.map(tag => tag.id),
  };
}

/**
 * Merchants must be in the state before this runs, because the list is computed from them once per
 * call.
 */
export const shopsOf = ({ merchants }: PlatformState): Shop[] =>
  merchants.filter(({ has_shop }) => has_shop).map(shopOf);
