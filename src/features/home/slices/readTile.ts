import { colorOf, textOf } from '#/core/platform/read';
import type { NavigationItem } from '../records';

export const readTile = (tile: NavigationItem): NavigationItem => ({
  ...tile,
  name: textOf(tile.name),
  background: colorOf(tile.background),
});
