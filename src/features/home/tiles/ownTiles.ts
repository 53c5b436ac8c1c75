import type { NavigationItem } from '../records';

export const MOST_OWN_TILES = 11;

/** What the user has changed in their own home, by the ids of its tiles. */
export interface Changes {
  removed: number[];
  added: number[];
}

/** The tiles as they are stored, and then those that the user has added. */
export function ownTiles(rows: NavigationItem[], { removed, added }: Changes): number[] {
  const stored = rows
    .filter(({ id, selected_order }) => selected_order != null && !removed.includes(id))
    .sort((a, b) => Number(a.selected_order) - Number(b.selected_order));
  return [...stored.map(({ id }) => id), ...added];
}

/** Adds a tile at the end or takes it out. With all places taken, no further one comes in. */
export function toggleTile(rows: NavigationItem[], changes: Changes, id: number): Changes {
  const { removed, added } = changes;
  if (added.includes(id)) return { removed, added: added.filter(other => other !== id) };
  const chosen = ownTiles(rows, changes);
  if (chosen.includes(id)) return { removed: [...removed, id], added };
  return chosen.length < MOST_OWN_TILES ? { removed, added: [...added, id] } : changes;
}
