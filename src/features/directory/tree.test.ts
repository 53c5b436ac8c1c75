import { expect, test } from 'vitest';
import type { CategoryNode } from './records';
import { readNode } from './slices/readRecords';
import { contentsOf } from './tree';

const place = (id: number) => ({ id, business: { id: id + 1000, name: `Shop ${id}` } });
const node = (all_children: unknown) => readNode({ id: 1, name: 'food', all_children } as CategoryNode);
const names = (category?: CategoryNode, partId?: number) => {
  const { parts, businesses } = contentsOf(category, partId);
  return [parts.map(({ id }) => id), businesses.map(({ name }) => name)];
};

test('a category has businesses, or subcategories of which the first is selected by default', () => {
  expect(names(undefined)).toEqual([[], []]);
  expect(names(node(null))).toEqual([[], []]);
  expect(names(node([{ id: 5, business: null }, place(3), { id: 4 }, place(2)]))).toEqual([
    [],
    ['Shop 3', 'Shop 2'],
  ]);
  const divided = node([
    { id: 7, all_children: [place(1)] },
    { id: 8, all_children: [place(2), { id: 3, business: null }] },
  ]);
  expect(names(divided)).toEqual([[7, 8], ['Shop 1']]);
  expect(names(divided, 8)).toEqual([[7, 8], ['Shop 2']]);
  // The subcategory was chosen in another category.
  expect(names(divided, 99)).toEqual([[7, 8], ['Shop 1']]);
});
