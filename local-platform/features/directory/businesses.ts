import type { DirectoryBusiness } from '#/features/directory';
import type { ListingAdditionalDetail } from '#/features/directory/records';
import type { MerchantDetail } from '#/features/pay/records';
import type { PlatformState } from '../../platform';
import { type Profile, profileOf } from '../places/businesses';

/** A merchant whom the directory lists. */
export interface Listed {
  merchant: MerchantDetail;
  profile: Profile;
}

const COUNT = 150;

/** The directory leaves out Mauritius, which lies further east. */
const isOnTheMainland = ({ profile: { position } }: Listed) => position.longitude < 50;

export const listedOf = ({ merchants }: Pick<PlatformState, 'merchants'>): Listed[] =>
  merchants
    .map(merchant => ({ merchant, profile: profileOf(merchant) }))
    .filter(isOnTheMainland)
    .slice(0, COUNT);

const tagsOf = ({ profile: { tags } }: Listed) =>
  tags.map(({ id, name: tag_name = '' }) => ({ id, tag_name }));

const picturesOf = ({ merchant: { business_id: id }, profile: { type } }: Listed) =>
  id % 10 === 7
    ? []
    : [
        { file_name: `${type === 'EATS' ? 'food' : 'shops'}-inside-${id}`, default: 0 },
        { file_name: `shops-front-${id}`, default: 1 },
        { file_name: `places-around-${id}`, default: 0 },
      ];

/** A business in the format of the directory. Some have no position, no pictures or no tags. */
export function businessOf(listed: Listed, favorites: Set<number>): DirectoryBusiness {
  const { merchant, profile } = listed;
  const { business_id: id, name, image_logo_name } = merchant;
  const isPlaced = id % 12 !== 5;
  return {
    id,
    name,
    image_logo_name,
    slider_images: picturesOf(listed),
    featured: id % 14 === 1 ? [{ id }] : [],
    velmo_tags: id % 11 === 3 ? [] : tagsOf(listed),
    address_street: `${profile.address}, ${profile.town.name}`,
    favorite: favorites.has(id),
    affordability: id % 6,
    primary_contact_number: profile.phone ? { value: profile.phone } : null,
    latitude: isPlaced ? String(profile.position.latitude) : null,
    longitude: isPlaced ? String(profile.position.longitude) : null,
    description: profile.description,
  };
}

const amenities = [
  ['fa-wifi', 'Free Wi-Fi'],
  ['fa-credit-card', 'Cards'],
  ['fa-wheelchair', 'Wheelchair'],
  ['fa-car', 'Parking'],
  ['fa-coffee', 'Coffee'],
].map(([icon_name = '', title = '']) => ({ icon_name, title }));

/** Additional details for the page of a business. `directory.ts` adds loyalty cards and products. */
export function detailOf(
  listed: Listed,
): Pick<ListingAdditionalDetail, 'slider_images' | 'amenities' | 'business_tags' | 'experiences' | 'menus'> {
  const { business_id: id } = listed.merchant;
  const isEatery = listed.profile.type === 'EATS';
  return {
    slider_images: picturesOf(listed),
    amenities: amenities.slice(0, id % 6),
    business_tags: tagsOf(listed),
    experiences:
      id % 3 === 0
        ? []
        : [
            { file_name: 'market-day', name: 'market-day', type: 'VIDEO', clean_name: 'A day with us' },
            { file_name: 'town-walk', name: 'town-walk', type: null, clean_name: '' },
          ],
    menus: isEatery
      ? // One page comes twice, so that names in this list aren't unique.
        [1, 2, 1, 3].map(nth => ({
          file_name: `food-menu-${id}-${nth}`,
          name: `food-menu-${id}-${nth}`,
          type: 'IMAGE',
        }))
      : [],
  };
}
