import { expect, test } from 'vitest';
import { type FeedCategory, toggleCategory } from './categoryTree';

const entry = (id: number, subcategories?: FeedCategory[]): FeedCategory => ({
  id,
  name: String(id),
  subcategories,
});
const top = entry(1, [entry(11, [entry(111), entry(112)]), entry(12, [entry(121), entry(122)])]);

function find(id: number, { id: ownId, ...rest }: FeedCategory = top): FeedCategory | undefined {
  if (ownId === id) return { id, ...rest };
  return rest.subcategories?.map(child => find(id, child)).find(Boolean);
}

test.each<[what: string, taps: number[], ticked: number[]]>([
  ['the top ticks the whole tree, each child followed by its own', [1], [1, 11, 111, 112, 12, 121, 122]],
  ['and unticks it', [1, 1], []],
  ['a middle entry ticks what is below it and the top', [11], [11, 111, 112, 1]],
  ['a leaf ticks its parents', [112], [112, 11, 1]],
  ['the last leaf clears them', [112, 112], []],
  ['a leaf leaves its parent to its sibling', [11, 111], [11, 112, 1]],
  ['a middle entry leaves the top to its sibling', [11, 121, 11], [1, 121, 12]],
  ['a leaf clears its parent, but not the top', [111, 121, 111], [1, 121, 12]],
])('%s', (_what, taps, ticked) => {
  const selected = taps.reduce<FeedCategory[]>(
    (held, id) => toggleCategory(top, find(id) as FeedCategory, held),
    [],
  );
  expect(selected.map(({ id }) => id)).toEqual(ticked);
});

test('entries of other trees stay as they are', () => {
  const other = entry(9);
  expect(toggleCategory(top, find(111) as FeedCategory, [other])[0]).toBe(other);
  expect(toggleCategory(top, top, [other, top])).toEqual([other]);
});
