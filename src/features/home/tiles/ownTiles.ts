import type { NavigationItem } from '../records';

export const MOST_OWN_TILES = 11;

/** What the user has changed in their own home, by the ids of its tiles. */
export interface Changes {
  removed: number[];
  added: number[];
}

/** The tiles as they are stored, and then those that the user has added, as far as there are places. */
export function ownTiles(rows: NavigationItem[], { removed, added }: Changes): number[] {
  const stored = rows
    .filter(({ id, selected_order }) => selected_order != null && !removed.includes(id))
    .sort((a, b) => Number(a.selected_order) - Number(b.selected_order))
    .map(({ id }) => id);
  // Those of an earlier visit may be stored by now, and a page that was asked for twice came twice.
  return [...new Set([...stored, ...added])].slice(0, MOST_OWN_TILES);
}

/** Adds a tile at the end or takes it out. With all places taken, no further one comes in. */
export function toggleTile(rows: NavigationItem[], { removed, added }: Changes, id: number): Changes {
  const others = added.filter(other => other !== id);
  const chosen = ownTiles(rows, { removed, added });
  if (!chosen.includes(id))
    return { removed, added: chosen.length < MOST_OWN_TILES ? [...others, id] : others };
  const isStored = !removed.includes(id) && rows.some(row => row.id === id && row.selected_order != null);
  return { removed: isStored ? [...removed, id] : removed, added: others };
}
