import { expect, test } from 'vitest';
import { amountOf, colorOf, isOff, isOn, listOf, numberOf, sameId, textOf } from './read';

test('a missing list is read as an empty one, and anything else throws', () => {
  expect(listOf(null)).toEqual([]);
  expect(listOf(undefined)).toEqual([]);
  expect(listOf([1])).toEqual([1]);
  expect(() => listOf('none' as unknown as [])).toThrow();
});

test.each([
  [12.5, 12.5],
  ['12.50', 12.5],
  [0, 0],
  ['1,250', 1250],
  ['-1,234,567.80', -1_234_567.8],
])('%o is a number', (value, number) => expect(numberOf(value)).toBe(number));

test.each([null, undefined, '', ' ', 'free', '12,50', '1250,000', '1,25,000', Number.NaN, {}])(
  '%o is not a number',
  value => {
    expect(() => numberOf(value)).toThrow();
    expect(amountOf(value)).toBe(0);
  },
);

test.each([
  ['#F7CA19', '#F7CA19'],
  ['f7ca19', '#f7ca19'],
  ['white', 'white'],
  ['', undefined],
  ['null', undefined],
  [null, undefined],
])('the colour %o is read as %o', (value, color) => expect(colorOf(value)).toBe(color));

test('a missing text is read as an empty one, and an object throws', () => {
  expect([null, undefined, 7].map(textOf)).toEqual(['', '', '7']);
  expect(() => textOf({})).toThrow();
});

test('flags and ids may be texts', () => {
  expect([1, '1', true, 'true'].map(isOn)).toEqual([true, true, true, true]);
  expect([0, '0', false, 'false', null, undefined, ''].some(isOn)).toBe(false);
  expect([0, '0', false, 'false', null, undefined, {}].map(isOff)).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(sameId(7, '7')).toBe(true);
  expect(sameId(7, 70)).toBe(false);
  expect(sameId(undefined, undefined)).toBe(false);
});
