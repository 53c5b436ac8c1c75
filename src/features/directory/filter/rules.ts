import { sameId } from '#/core/read';
import type { FilterTag, Town } from '#/core/records';
import type { DirectoryBusiness } from '../records';

/** What the user has picked. */
export interface Chosen {
  tags: FilterTag[];
  towns: FilterTag[];
}

/** What of a row a filter looks at. */
export interface Traits {
  tags: { id: number | string }[];
  isIn: (town: FilterTag) => boolean;
}

/** One of the chosen tags is enough, and one of the towns; where none is chosen, all rows fit. */
export const fits = ({ tags, isIn }: Traits, chosen: Chosen): boolean =>
  (!chosen.tags.length || chosen.tags.some(tag => tags.some(({ id }) => sameId(id, tag.id)))) &&
  (!chosen.towns.length || chosen.towns.some(isIn));

/** Whether a name holds what is searched for. What has no name is never listed. */
export const isNamed = (name: string, search: string): boolean =>
  name !== '' && name.toLowerCase().includes(search.trim().toLowerCase());

/** The directory knows towns by their names alone, within an address. */
export const traitsOf = ({ velmo_tags, address_street }: DirectoryBusiness): Traits => ({
  tags: velmo_tags,
  isIn: town => isNamed(address_street, (town as Town).name),
});
