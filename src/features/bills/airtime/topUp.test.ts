import { expect, test } from 'vitest';
import { removeNonNumber } from '#/core/forms/checks';
import { checkTopUp, totalWithVat } from './topUp';

test.each([
  ['', ''],
  ['0', '0.00'],
  ['10', '11.50'],
  ['7', '8.05'],
  ['1333', '1532.95'],
  ['010', '11.50'],
])('a top-up of "%s" costs "%s"', (amount, total) => {
  expect(totalWithVat(amount)).toBe(total);
});

test.each([
  ['081 123-4567', '5', undefined],
  ['+264 81 123 4567', '5', 'Invalid phone number'],
  ['081123456', '5', 'Invalid phone number'],
  ['', '5', 'Please enter phone number & amount'],
  ['0811234567', '', 'Please enter phone number & amount'],
])('checking the pasted number "%s" with the amount "%s" gives the problem: %s', (text, amount, problem) => {
  expect(Object.values(checkTopUp({ phoneNumber: removeNonNumber(text), amount }))[0]).toBe(problem);
});
