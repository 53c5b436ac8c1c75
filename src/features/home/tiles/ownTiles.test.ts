import { expect, test } from 'vitest';
import type { NavigationItem } from '../records';
import { toggleTile, withOwnTiles } from './ownTiles';

const row = (id: number, selected_order: number | null): NavigationItem => ({
  id,
  name: '',
  type: 'APP-PAGE',
  selected_order,
});

test("takes the user's own order, and adds that of a later page to what is held", () => {
  const first = withOwnTiles([], [row(1, 3), row(2, null), row(3, 1), row(4, 2)]);
  expect(first).toEqual([3, 4, 1]);
  expect(withOwnTiles(toggleTile(first, 4), [row(5, 5), row(6, 4)])).toEqual([3, 1, 6, 5]);
});

test('a tile comes in at the end and leaves no gap', () => {
  expect(toggleTile([1, 2, 3, 4], 2)).toEqual([1, 3, 4]);
  expect(toggleTile([1, 3], 2)).toEqual([1, 3, 2]);
  const full = Array.from({ length: 11 }, (_, index) => index);
  expect(toggleTile(full, 12)).toBe(full);
  expect(toggleTile(full, 0)).toHaveLength(10);
});
