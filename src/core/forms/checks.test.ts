import { expect, test } from 'vitest';
import { handleTimer, isValidDate, removeNonNumber, validatePhoneNumber } from './checks';

test.each([
  ['2021-02-28', true],
  ['2021-02-30', false],
  ['2021-2-3', false],
  ['0000-00-00', false],
  ['2021-02-28T10:00', false],
])('%s is a date: %s', (text, isDate) => {
  expect(isValidDate(text)).toBe(isDate);
});

test('phone numbers have ten digits and nothing else', () => {
  expect(validatePhoneNumber('0811234567')).toBe(true);
  expect(validatePhoneNumber('+264811234')).toBe(false);
  expect(validatePhoneNumber('0811234567\n')).toBe(false);
  expect(removeNonNumber('+264 (81) 123-4567')).toBe('264811234567');
});

test.each([
  [7, '0:07'],
  [65.9, '1:05'],
  [3600, '60:00'],
])('%d seconds are %s', (seconds, text) => {
  expect(handleTimer(seconds)).toBe(text);
});
