import type { NavigationItem } from '../records';

export const MOST_OWN_TILES = 11;

/** Takes over the user's tiles from rows that weren't there before. What the user has chosen meanwhile stays in front. */
export function withOwnTiles(chosen: number[], newRows: NavigationItem[]): number[] {
  const own = newRows
    .filter(row => row.selected_order != null)
    .sort((a, b) => Number(a.selected_order) - Number(b.selected_order));
  return [...chosen, ...own.map(({ id }) => id)];
}

/** Adds a tile at the end or takes it out. With all places taken, no further one comes in. */
export function toggleTile(chosen: number[], id: number): number[] {
  if (chosen.includes(id)) return chosen.filter(other => other !== id);
  return chosen.length < MOST_OWN_TILES ? [...chosen, id] : chosen;
}
