import { expect, test } from 'vitest';
import { formatPrice, numberWithCommas, price, readAmount, sum } from './money';

test.each([
  [1234567.891, '1,234,567.89'],
  [-1234.5, '-1,234.50'],
  [-123456, '-123,456.00'],
  ['0', '0.00'],
  [0, '00.00'],
  ['', '00.00'],
  [null, '00.00'],
  ['1,250.00', '1,250.00'],
])('formatPrice(%j) is %s', (value, text) => {
  expect(formatPrice(value)).toBe(text);
});

test('groups the whole part and leaves the decimals', () => {
  expect(numberWithCommas(1234567.5)).toBe('1,234,567.5');
  expect(numberWithCommas('1234.5678')).toBe('1,234.5678');
});

test('sums stay exact', () => {
  expect(sum([0.1, 0.2, '19.99', null])).toBe(20.29);
  expect(price('N$', sum([1.1, 2.2]))).toBe('N$ 3.30');
});

test('a missing price is shown as an empty text, not as 0', () => {
  expect([null, undefined, '', 0].map(amount => price('N$', amount))).toEqual(['', '', '', 'N$ 00.00']);
});

test.each([
  ['12.50', 12.5],
  [' 12,5 ', 12.5],
  ['-5', -5],
  ['1,250', undefined],
  ['5 coins', undefined],
  [' ', undefined],
])('%j reads as %s', (text, amount) => {
  expect(readAmount(text)).toBe(amount);
});
