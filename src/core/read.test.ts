import { expect, test } from 'vitest';
import { isOn, listOf, numberOf, sameId } from './read';

test('a missing list within a record is empty, anything else in its place is a fault', () => {
  expect(listOf(null)).toEqual([]);
  expect(listOf(undefined)).toEqual([]);
  expect(listOf([1])).toEqual([1]);
  expect(() => listOf('none' as unknown as [])).toThrow();
});

test.each([
  [12.5, 12.5],
  ['12.50', 12.5],
  [0, 0],
])('%o is a number', (value, number) => expect(numberOf(value)).toBe(number));

test.each([null, undefined, '', ' ', 'free', Number.NaN, {}])('%o is none', value => {
  expect(() => numberOf(value)).toThrow();
});

test('flags and ids may come as texts', () => {
  expect([1, '1', true, 'true'].map(isOn)).toEqual([true, true, true, true]);
  expect([0, '0', false, 'false', null, undefined, ''].some(isOn)).toBe(false);
  expect(sameId(7, '7')).toBe(true);
  expect(sameId(7, 70)).toBe(false);
  expect(sameId(undefined, undefined)).toBe(false);
});
