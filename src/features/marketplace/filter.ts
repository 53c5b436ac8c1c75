import type { FilterTag, Town } from '#/core/records';
import type { FeedCategory, FeedFilter, FeedSearch } from '#/features/feed';

/** What narrows the list of a marketplace, beside a text. */
export interface ListingFilter {
  /** The ids of the tab and, in it, of the sub-tab. */
  tab: number;
  subTab: number;
  town?: Town;
  categories: FeedCategory[];
  tags: FilterTag[];
}

/** Stands for a whole tab. */
export const ALL = 0;

/** A tab begins with all that it has. The town stays. */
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

/** How the platform is asked for what the filter lets through: page by page, or by a search. */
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
/** Properties stand in two entries of the tree. */
const MORE_PROPERTY = 7;
/** Where the platform keeps what every marketplace has beside its own. */
const SHARED = [7, 8];

/** The entries of the tree that divide a marketplace; none where its own is missing. */
export function tabsOf(tree: FeedCategory[], type: number): FeedCategory[] {
  const own = tree.find(({ id }) => id === type);
  if (!own) return [];
  const more = type === PROPERTY ? tree.find(({ id }) => id === MORE_PROPERTY) : undefined;
  const tabs = [own, more, ...SHARED.map(position => tree[position])];
  return [...new Set(tabs)].filter(tab => tab !== undefined);
}

/** What divides a tab. A single part is all of it. */
export function subTabsOf(tab: FeedCategory | undefined): FeedCategory[] {
  const parts = tab?.subcategories ?? [];
  const named = parts.map(part => ({
    ...part,
    name: part.name.charAt(0).toUpperCase() + part.name.slice(1),
  }));
  return named.length > 1 ? [{ id: ALL, name: 'All' }, ...named] : named.map(part => ({ ...part, id: ALL }));
}

/** The ticked categories by name, without those that stand above others. */
export const chosenNames = (categories: FeedCategory[]): string =>
  categories
    .filter(
      ({ subcategories }) => !subcategories?.some(({ id }) => categories.some(other => other.id === id)),
    )
    .map(({ name }) => name)
    .join(', ');
