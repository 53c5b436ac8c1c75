import { expect, test } from 'vitest';
import { enterDigits, noDigits } from './otp';

test.each([
  ['a digit leads to the next box', noDigits, 0, '7', '7---', 1],
  ['the last digit leads out of the boxes', ['1', '2', '3', ''], 3, '4', '1234', 4],
  ['a pasted code fills all', noDigits, 0, '48 21', '4821', 4],
  ['a whole code begins in the first box', ['4', '', '', ''], 1, '4821', '4821', 4],
  ['what is too long for the boxes is cut', ['1', '', '', ''], 1, '23456', '1234', 4],
  ['an emptied box leads back', ['1', '2', '3', ''], 2, '', '12--', 1],
  ['the first box keeps the focus when emptied', ['1', '', '', ''], 0, '', '----', 0],
  ['a letter changes nothing', ['1', '2', '', ''], 2, 'x', '12--', 2],
])('%s', (_what, digits, box, text, expected, next) => {
  const entry = enterDigits(digits, box, text);
  expect(entry.digits.map(digit => digit || '-').join('')).toBe(expected);
  expect(entry.box).toBe(next);
});
