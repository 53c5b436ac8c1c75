import type { FilterTag, Town } from '#/core/platform/records';
import type { FeedCategory, FeedFilter, FeedSearch } from '#/features/feed';

/** The filters of a marketplace's list, apart from the search text. */
export interface ListingFilter {
  /** The ids of the selected tab and of the sub-tab in it. */
  tab: number;
  subTab: number;
  town?: Town;
  categories: FeedCategory[];
  tags: FilterTag[];
}

/** The id of the sub-tab that shows a whole tab. */
export const ALL = 0;

/** Selects a tab and clears all filters except the town. */
export const withTab = (filter: ListingFilter, tab: number, subTab = ALL): ListingFilter => ({
  ...filter,
  tab,
  subTab,
  categories: [],
  tags: [],
});

export const startOf = (type: number): ListingFilter => ({
  tab: type,
  subTab: ALL,
  categories: [],
  tags: [],
});

type Asked = { pages: FeedFilter; search?: never } | { search: FeedSearch; pages?: never };

const idOf = ({ id }: { id: number }) => id;

/** The request for a filter: page by page, or a search if there are categories, tags or a text. */
export function askFor(
  { tab, subTab, town, categories, tags }: ListingFilter,
  text: string,
  app_id: number | string,
): Asked {
  if (!categories.length && !tags.length && !text)
    return { pages: { app_id, category: tab, subcategory: subTab, location: town?.id } };
  return {
    search: {
      app_id,
      categories: categories.length ? categories.map(idOf) : [tab, subTab].filter(Boolean),
      keyword_tags: tags.map(idOf),
      location: town ? [town.id] : [],
      search: text,
    },
  };
}

const PROPERTY = 2;
/** Properties have two entries in the category tree. */
const MORE_PROPERTY = 7;
/** Every marketplace also shows the entries at these positions of the category tree. */
const SHARED = [7, 8];

/** The tree entries that are the tabs of a marketplace; none if its own entry is missing. */
export function tabsOf(tree: FeedCategory[], type: number): FeedCategory[] {
  const own = tree.find(({ id }) => id === type);
  if (!own) return [];
  const more = type === PROPERTY ? tree.find(({ id }) => id === MORE_PROPERTY) : undefined;
  const tabs = [own, more, ...SHARED.map(position => tree[position])];
  return [...new Set(tabs)].filter(tab => tab !== undefined);
}

/** The sub-tabs of a tab, with "All" first. A single one gets the id `ALL`, as it covers the whole tab. */
export function subTabsOf(tab: FeedCategory | undefined): FeedCategory[] {
  const parts = tab?.subcategories ?? [];
  const named = parts.map(part => ({
    ...part,
    name: part.name.charAt(0).toUpperCase() + part.name.slice(1),
  }));
  return named.length > 1 ? [{ id: ALL, name: 'All' }, ...named] : named.map(part => ({ ...part, id: ALL }));
}

/** The names of the chosen categories, without parents of other chosen ones. */
export const chosenNames = (categories: FeedCategory[]): string =>
  categories
    .filter(
      ({ subcategories }) => !subcategories?.some(({ id }) => categories.some(other => other.id === id)),
    )
    .map(({ name }) => name)
    .join(', ');
