/** An entry of the marketplaces' category tree. The ids of its top level are the marketplace types. */
export interface FeedCategory {
  id: number;
  name: string;
  /** The full address of the icon. */
  image_url?: string | null;
  subcategories?: FeedCategory[] | null;
  main_category_id?: number | null;
  parent_id?: number | null;
}

export const includesEntry = (selected: FeedCategory[], { id }: FeedCategory): boolean =>
  selected.some(entry => entry.id === id);

export const getChildren = (entry: FeedCategory): FeedCategory[] => entry.subcategories ?? [];

const getSubtree = (entry: FeedCategory): FeedCategory[] => [
  entry,
  ...getChildren(entry).flatMap(getSubtree),
];

/** The ancestors of an entry, the nearest first; none for the top itself. */
function getAncestors(top: FeedCategory, entry: FeedCategory): FeedCategory[] {
  const child = getChildren(top).find(candidate => includesEntry(getSubtree(candidate), entry));
  return child ? [...getAncestors(child, entry), top] : [];
}

/**
 * Ticks an entry with its ancestors and descendants, or unticks it with its descendants. An ancestor stays ticked
 * as long as one of its children is.
 */
export function toggleCategory(
  top: FeedCategory,
  entry: FeedCategory,
  selected: FeedCategory[],
): FeedCategory[] {
  const parents = getAncestors(top, entry);
  if (!includesEntry(selected, entry)) {
    const added = [...getSubtree(entry), ...parents].filter(candidate => !includesEntry(selected, candidate));
    return [...selected, ...added];
  }
  const rest = selected.filter(candidate => !includesEntry(getSubtree(entry), candidate));
  return parents.reduce(
    (left, parent) =>
      getChildren(parent).some(child => includesEntry(left, child))
        ? left
        : left.filter(({ id }) => id !== parent.id),
    rest,
  );
}
