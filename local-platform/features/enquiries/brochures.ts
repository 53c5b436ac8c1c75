import type { BrochureEntry } from '#/features/enquiries/records';
import type { Feature } from '../../platform';
import { refuse } from '../../responses';
import { type Listed, listedOf } from '../directory/businesses';

const categories = ['specials', 'food & drink', 'travel', 'home & garden', 'fashion'].map((name, index) => ({
  id: 61 + index,
  name,
}));

const PER_CATEGORY = 8;
const MOST_PAGES = 12;

/** A brochure has 0, 1, 4 or 12 pages, and its cover isn't always the first page. */
function brochureOf({ merchant, profile }: Listed, place: number): BrochureEntry {
  const { business_id: id, name } = merchant;
  const pages = place === 7 ? 0 : place % 3 === 0 ? 1 : place % 3 === 1 ? 4 : MOST_PAGES;
  return {
    business_name: name,
    media: Array.from({ length: pages }, (_, page) => ({
      file_name: `${page % 2 ? 'places' : 'shops'}-brochure-${id}-${page + 1}`,
      default: page === place % 4 ? 1 : 0,
    })),
    business_tags: profile.tags,
    business_location_id: profile.town.id,
  };
}

/** The brochures of businesses. Each page is a picture. */
export const brochures: Feature = platform => {
  platform.get('/api/voduzuduziz/brochuremaincategories', () => ({ data: categories }));

  platform.get('/api/voduzuduziz/brochures/:category', request => {
    const index = categories.findIndex(({ id }) => id === request.number('category'));
    if (index < 0) throw refuse(404, 'There are no such brochures.');
    const publishers = listedOf(platform.state).slice(index * PER_CATEGORY, (index + 1) * PER_CATEGORY);
    return { data: { data: publishers.map(brochureOf) } };
  });
};
