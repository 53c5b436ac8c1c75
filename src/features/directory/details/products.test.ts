import { expect, test } from 'vitest';
import type { ListingProduct } from '../records';
import { linesOf, step, totalOf } from './products';

const product = (id: number, amount: number | null, quantity: number) =>
  ({ id, amount, quantity }) as ListingProduct;
const [loaf, cake, soldOut] = [product(1, 15.5, 2), product(2, 1000, 9), product(3, 4, 0)] as const;
const shelf = [loaf, cake, soldOut];

test('quantities stay between 0 and the stock', () => {
  expect(step(loaf, {}, -1)).toBe('Quantity must not be less than 0.');
  expect(step(loaf, { 1: 2 }, 1)).toBe('Product limit has been reached.');
  expect(step(soldOut, {}, 1)).toBe('Product limit has been reached.');
  expect(step(loaf, { 1: 1, 2: 4 }, 1)).toEqual({ 1: 2, 2: 4 });
  expect(step(loaf, { 1: 5 }, -1)).toEqual({ 1: 1 });
});

test('products that were removed, or have sold out in the meantime, are neither ordered nor charged', () => {
  const lines = linesOf(shelf, { 1: 3, 2: 1, 3: 5, 4: 1 });
  expect(lines).toEqual([
    { id: 1, quantity: 2 },
    { id: 2, quantity: 1 },
  ]);
  expect(totalOf(shelf, lines)).toBe(1031);
  expect(totalOf([loaf, product(2, null, 9)], lines)).toBeNull();
  expect(linesOf(shelf, { 1: 0 })).toEqual([]);
});
