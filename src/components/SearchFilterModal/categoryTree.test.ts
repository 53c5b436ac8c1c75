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
  [
    'ticking the top ticks the whole tree, each child followed by its own children',
    [1],
    [1, 11, 111, 112, 12, 121, 122],
  ],
  ['unticking the top unticks the whole tree', [1, 1], []],
  ['ticking a middle entry also ticks its children and the top', [11], [11, 111, 112, 1]],
  ['ticking a leaf also ticks its ancestors', [112], [112, 11, 1]],
  ['unticking the only ticked leaf also unticks its ancestors', [112, 112], []],
  ['unticking a leaf keeps its parent ticked if a sibling is ticked', [11, 111], [11, 112, 1]],
  ['unticking a middle entry keeps the top ticked if a sibling is ticked', [11, 121, 11], [1, 121, 12]],
  [
    'unticking a leaf unticks its parent, but not the top if another branch is ticked',
    [111, 121, 111],
    [1, 121, 12],
  ],
])('%s', (_what, taps, ticked) => {
  const selected = taps.reduce<FeedCategory[]>(
    (current, id) => toggleCategory(top, find(id) as FeedCategory, current),
    [],
  );
  expect(selected.map(({ id }) => id)).toEqual(ticked);
});

test('selected entries of other trees stay selected', () => {
  const other = entry(9);
  expect(toggleCategory(top, find(111) as FeedCategory, [other])[0]).toBe(other);
  expect(toggleCategory(top, top, [other, top])).toEqual([other]);
});
