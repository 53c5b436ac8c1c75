import { expect, test } from 'vitest';
import type { NavigationItem } from '../records';
import { type Changes, ownTiles, toggleTile } from './ownTiles';

/** Tiles with their index as id, and with the given positions on the user's home screen. */
const rows = (places: (number | null)[]) =>
  places.map((selected_order, id) => ({ id, name: '', type: 'APP-PAGE', selected_order }) as NavigationItem);

const noChanges: Changes = { removed: [], added: [] };

const tap = (tiles: NavigationItem[], ...ids: number[]) =>
  ids.reduce((changes, id) => toggleTile(tiles, changes, id), noChanges);

test('stored tiles keep their order, and added tiles come last', () => {
  const tiles = rows([3, null, 1, null, 4, 2]);
  const after = (...ids: number[]) => ownTiles(tiles, tap(tiles, ...ids));
  expect(after()).toEqual([2, 5, 0, 4]);
  expect(after(1, 5)).toEqual([2, 0, 4, 1]);
  expect(after(2, 3, 2)).toEqual([5, 0, 4, 3, 2]);
  expect(after(1, 1)).toEqual(after());
});

test('a twelfth tile can only be added after another one was removed', () => {
  const tiles = rows([...Array.from({ length: 11 }, (_, index) => index + 1), null]);
  expect(ownTiles(tiles, tap(tiles, 11))).not.toContain(11);
  expect(ownTiles(tiles, tap(tiles, 0, 11)).at(-1)).toBe(11);
});

test('if tiles are added before all stored tiles have loaded, they only fill the free places', () => {
  const changes = tap(rows([null, null]), 0, 1);
  const places = Array.from({ length: 10 }, (_, index) => index + 1);
  const chosen = ownTiles(rows([null, null, ...places]), changes);
  expect(chosen).toHaveLength(11);
  expect(chosen.at(-1)).toBe(0);
});

test('a tile is listed once even if its page was loaded twice', () => {
  const tiles = rows([2, null, 1]);
  expect(ownTiles([...tiles, ...tiles], noChanges)).toEqual([2, 0]);
});

test('a tile that was added earlier and is stored by now is listed once, and one tap removes it', () => {
  const changes = tap(rows([1, null]), 1);
  const tiles = rows([1, 2]);
  expect(ownTiles(tiles, changes)).toEqual([0, 1]);
  expect(ownTiles(tiles, toggleTile(tiles, changes, 1))).toEqual([0]);
});
