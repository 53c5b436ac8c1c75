/** An entry of the category tree of the marketplaces, whose top-level ids are the types. */
export interface FeedCategory {
  id: number;
  name: string;
  /** The full address of its icon. */
  image_url?: string | null;
  subcategories?: FeedCategory[] | null;
  main_category_id?: number | null;
  parent_id?: number | null;
}

export const holds = (selected: FeedCategory[], { id }: FeedCategory): boolean =>
  selected.some(entry => entry.id === id);

export const below = (entry: FeedCategory): FeedCategory[] => entry.subcategories ?? [];

const branch = (entry: FeedCategory): FeedCategory[] => [entry, ...below(entry).flatMap(branch)];

/** What stands above an entry, the nearest first; nothing for the top itself. */
function above(top: FeedCategory, entry: FeedCategory): FeedCategory[] {
  const child = below(top).find(candidate => holds(branch(candidate), entry));
  return child ? [...above(child, entry), top] : [];
}

/**
 * Ticks an entry with all below and above it, or unticks it with all below it. What stood above stays ticked
 * for as long as anything right below it does.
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
