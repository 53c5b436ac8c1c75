import type { NavigationItem } from '../records';

export const MOST_OWN_TILES = 11;

/** The ids of the tiles that the user has removed from the home screen or added to it. */
export interface Changes {
  removed: number[];
  added: number[];
}

/** The stored tiles in their order, then the added ones, up to the maximum. */
export function ownTiles(rows: NavigationItem[], { removed, added }: Changes): number[] {
  const stored = rows
    .filter(({ id, selected_order }) => selected_order != null && !removed.includes(id))
    .sort((a, b) => Number(a.selected_order) - Number(b.selected_order))
    .map(({ id }) => id);
  // `Set` removes duplicates: added tiles may be stored by now, and a page may have been loaded twice.
  return [...new Set([...stored, ...added])].slice(0, MOST_OWN_TILES);
}

/** Adds a tile at the end, or removes it. Once the maximum is reached, no tile is added. */
export function toggleTile(rows: NavigationItem[], { removed, added }: Changes, id: number): Changes {
  const others = added.filter(other => other !== id);
  const chosen = ownTiles(rows, { removed, added });
  if (!chosen.includes(id))
    return { removed, added: chosen.length < MOST_OWN_TILES ? [...others, id] : others };
  const isStored = !removed.includes(id) && rows.some(row => row.id === id && row.selected_order != null);
  return { removed: isStored ? [...removed, id] : removed, added: others };
}
