import { expect, test } from 'vitest';
import type { CartLine, CatalogueProduct } from '../records';
import { readProduct } from '../slices/readRecords';
import { type Order, orderFromLine, orderOf } from './order';
import { type Change, hasWorked, nextOf, orderToSend } from './rules';

const bread = readProduct({ id: 8, name: 'Bread' } as CatalogueProduct);
const burger = { ...bread, id: 9, name: 'Burger', additional_options: true };

const line = (key: string, { id, name }: CatalogueProduct, quantity: number, instruction = ''): CartLine => ({
  key,
  product_id: id,
  name,
  quantity,
  instruction,
  variants: [],
  modifiers: [],
});
const order = (product: CatalogueProduct, quantity: number, instruction = ''): Order => ({
  ...orderOf(product, []),
  quantity,
  instruction,
});

const two = line('a', bread, 2, 'Sliced');
const one = line('b', burger, 1);
const other = line('c', burger, 1);

test.each<[string, Order, CartLine[], CartLine[], Partial<Order>]>([
  ['a new product adds a line', order(bread, 3), [], [], { key: undefined, quantity: 3 }],
  ['more of a product is added to its line', order(bread, 1), [two], [two], { key: 'a', quantity: 3 }],
  ['the line keeps its instruction', order(bread, 1), [two], [two], { instruction: 'Sliced' }],
  ['a new instruction replaces it', order(bread, 1, 'Whole'), [two], [two], { instruction: 'Whole' }],
  ['no line gets more than 1000 pieces', order(bread, 999), [two], [two], { quantity: 1000 }],
  ['a product with options adds another line', order(burger, 1), [one], [one], { key: undefined }],
  [
    'a retry replaces the line of the first try',
    order(burger, 2),
    [one],
    [one, other],
    { key: 'c', quantity: 2 },
  ],
  ['a retry adds nothing twice', order(bread, 1), [two], [line('a', bread, 3)], { key: 'a', quantity: 3 }],
  [
    'an edited line is replaced',
    { ...orderFromLine(bread, two), quantity: 5 },
    [two],
    [two],
    { key: 'a', quantity: 5 },
  ],
])('%s', (_, wanted, before, now, sent) => {
  expect(orderToSend(wanted, before, now)).toMatchObject(sent);
});

test.each<[string, Order, CartLine[], CartLine[], boolean]>([
  ['a new line', order(burger, 1), [one], [one, other], true],
  ['no new line', order(burger, 1), [one], [one], false],
  ['a new quantity', { ...orderFromLine(bread, two), quantity: 3 }, [two], [line('a', bread, 3)], true],
  ['the old quantity', { ...orderFromLine(bread, two), quantity: 3 }, [two], [two], false],
  ['a removed line', { ...orderFromLine(bread, two), quantity: 0 }, [two], [one], true],
  ['a line that is still there', { ...orderFromLine(bread, two), quantity: 0 }, [two], [two], false],
])('after a lost response, %s shows whether an order has worked', (_, sent, before, now, worked) => {
  expect(hasWorked(sent, before, now)).toBe(worked);
});

test.each<[string, Change['tappedId'][], number[]]>([
  ['taps on one product', [8, 8, 8], [0, 1, 2]],
  ['taps on several products', [8, 9, 8], [0, 2]],
  ['a tap after another change', [8, undefined, 8], [0]],
  ['two other changes', [undefined, undefined], [0]],
  ['nothing', [], []],
])('%s: which changes are sent next', (_, tapped, next) => {
  const changes = tapped.map(id => ({ tappedId: id }));
  expect(nextOf(changes)).toEqual(next.map(at => changes[at]));
});
