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

export const holds = (selected: FeedCategory[], { id }: FeedCategory): boolean =>
  selected.some(entry => entry.id === id);

export const below = (entry: FeedCategory): FeedCategory[] => entry.subcategories ?? [];

const branch = (entry: FeedCategory): FeedCategory[] => [entry, ...below(entry).flatMap(branch)];

/** The ancestors of an entry, the nearest first; none for the top itself. */
function above(top: FeedCategory, entry: FeedCategory): FeedCategory[] {
  const child = below(top).find(candidate => holds(branch(candidate), entry));
  return child ? [...above(child, entry), top] : [];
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
  const parents = above(top, entry);
  if (!holds(selected, entry)) {
    const added = [...branch(entry), ...parents].filter(candidate => !holds(selected, candidate));
    return [...selected, ...added];
  }
  const rest = selected.filter(candidate => !holds(branch(entry), candidate));
  return parents.reduce(
    (left, parent) =>
      below(parent).some(child => holds(left, child)) ? left : left.filter(({ id }) => id !== parent.id),
    rest,
  );
}
