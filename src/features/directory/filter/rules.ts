import { sameId } from '#/core/platform/read';
import type { FilterTag, Town } from '#/core/platform/records';
import type { DirectoryBusiness } from '../records';

/** What the user has picked. */
export interface Chosen {
  tags: FilterTag[];
  towns: FilterTag[];
}

/** The properties of a row that the filter checks. */
export interface Traits {
  tags: { id: number | string }[];
  isIn: (town: FilterTag) => boolean;
}

/** A row needs one of the chosen tags, and one of the chosen towns. Without a choice all rows fit. */
export const fits = ({ tags, isIn }: Traits, chosen: Chosen): boolean =>
  (!chosen.tags.length || chosen.tags.some(tag => tags.some(({ id }) => sameId(id, tag.id)))) &&
  (!chosen.towns.length || chosen.towns.some(isIn));

/** Whether a name contains the search text. Rows without a name never match. */
export const isNamed = (name: string, search: string): boolean =>
  name !== '' && name.toLowerCase().includes(search.trim().toLowerCase());

/** The directory has no ids for towns, so the town's name is searched in the address. */
export const traitsOf = ({ velmo_tags, address_street }: DirectoryBusiness): Traits => ({
  tags: velmo_tags,
  isIn: town => isNamed(address_street, (town as Town).name),
});
