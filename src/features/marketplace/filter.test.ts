import { expect, test } from 'vitest';
import { askFor, chosenNames, type ListingFilter, startOf, subTabsOf, tabsOf, withTab } from './filter';

const entry = (id: number, ...subcategories: { id: number; name: string }[]) => ({
  id,
  name: `entry ${id}`,
  subcategories,
});
const tree = [1, 4, 2, 3, 5, 7, 6, 9, 10].map(id => entry(id));
const [cars, bakkies] = [entry(31), entry(32)];
const town = { id: 501, name: 'Windhoek' };
const search = { app_id: 1716, categories: [3], keyword_tags: [], location: [], search: '' };

test.each<[what: string, filter: Partial<ListingFilter>, asked: object]>([
  ['no filter', {}, { pages: { app_id: 1716, category: 3, subcategory: 0, location: undefined } }],
  [
    'a sub-tab and a town',
    { subTab: 31, town },
    { pages: { app_id: 1716, category: 3, subcategory: 31, location: 501 } },
  ],
  [
    'a tag in a sub-tab',
    { subTab: 31, tags: [{ id: 7 }] },
    { search: { ...search, categories: [3, 31], keyword_tags: [7] } },
  ],
  [
    'categories, which replace the tab',
    { tab: 9, categories: [cars, bakkies], town },
    { search: { ...search, categories: [31, 32], location: [501] } },
  ],
])('the request for %s', (_, filter, asked) => {
  expect(askFor({ ...startOf(3), ...filter }, '', 1716)).toEqual(asked);
});

test('a search text is only searched for within the current tab', () => {
  expect(askFor(startOf(3), 'dog', 1716)).toEqual({ search: { ...search, search: 'dog' } });
});

test('changing the tab resets all filters except the town', () => {
  const filter = { ...startOf(3), subTab: 31, town, tags: [{ id: 7 }], categories: [cars] };
  expect(withTab(filter, 9)).toEqual({ ...startOf(9), town });
});

test.each([
  [3, [3, 9, 10]],
  [2, [2, 7, 9, 10]],
  [9, [9, 10]],
  [99, []],
])('the tabs of marketplace %i are %o', (type, tabs) => {
  expect(tabsOf(tree, type).map(({ id }) => id)).toEqual(tabs);
  expect(tabsOf(tree.slice(0, 7), 3).map(({ id }) => id)).toEqual([3]);
});

test('a category with one subcategory has a single sub-tab', () => {
  const parts = (...names: string[]) => entry(3, ...names.map((name, index) => ({ id: 31 + index, name })));
  expect(subTabsOf(parts('cars', 'bakkies')).map(({ id, name }) => [id, name])).toEqual([
    [0, 'All'],
    [31, 'Cars'],
    [32, 'Bakkies'],
  ]);
  expect(subTabsOf(parts('cars'))).toMatchObject([{ id: 0, name: 'Cars' }]);
  expect(subTabsOf(undefined)).toEqual([]);
});

test('names the chosen subcategories, but not their category', () => {
  expect(chosenNames([bakkies, entry(3, cars, bakkies)])).toBe('entry 32');
});
