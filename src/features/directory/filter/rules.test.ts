import { expect, test } from 'vitest';
import { type Chosen, fits, isNamed, traitsOf } from './rules';

const bread = { id: 1, tag_name: 'Bread' };
const coffee = { id: 2, tag_name: 'Coffee' };
const [windhoek, rundu] = [
  { id: 501, name: 'Windhoek' },
  { id: 505, name: 'Rundu' },
];
const business = (velmo_tags: (typeof bread)[], address_street: string) =>
  traitsOf({ velmo_tags, address_street } as Parameters<typeof traitsOf>[0]);

const bakery = business([bread, coffee], '5 Post Street, WINDHOEK');
const nameless = business([], '');

test.each<[string, Partial<Chosen>, boolean, boolean]>([
  ['without a choice', {}, true, true],
  ["with one of the bakery's tags", { tags: [{ id: 9 }, { id: 2 }] }, true, false],
  ['with a tag whose id is a text', { tags: [{ id: '1' as unknown as number }] }, true, false],
  ['with another tag', { tags: [{ id: 9 }] }, false, false],
  ["with the bakery's town among others", { towns: [rundu, windhoek] }, true, false],
  ["with the bakery's tag in another town", { tags: [{ id: 1 }], towns: [rundu] }, false, false],
])('which businesses the filter shows %s', (_, chosen, bakeryFits, namelessFits) => {
  const all = { tags: [], towns: [], ...chosen };
  expect([fits(bakery, all), fits(nameless, all)]).toEqual([bakeryFits, namelessFits]);
});

test.each([
  ['Bakery am Markt', 'MARKT ', true],
  ['Bakery am Markt', '', true],
  ['Bakery am Markt', 'butcher', false],
  ['', '', false],
])('whether %o matches the search text %o', (name, search, isFound) => {
  expect(isNamed(name, search)).toBe(isFound);
});
