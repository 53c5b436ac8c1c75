import { expect, test } from 'vitest';
import { enterDigits, noDigits } from './otp';

test.each([
  ['a digit moves the focus to the next box', noDigits, 0, '7', '7---', 1],
  ['the last digit completes the code', ['1', '2', '3', ''], 3, '4', '1234', 4],
  ['a pasted code fills all boxes', noDigits, 0, '48 21', '4821', 4],
  ['a whole code starts in the first box, whichever is focused', ['4', '', '', ''], 1, '4821', '4821', 4],
  ['excess digits are cut off', ['1', '', '', ''], 1, '23456', '1234', 4],
  ['emptying a box moves the focus to the previous one', ['1', '2', '3', ''], 2, '', '12--', 1],
  ['the first box keeps the focus when emptied', ['1', '', '', ''], 0, '', '----', 0],
  ['a letter changes nothing', ['1', '2', '', ''], 2, 'x', '12--', 2],
])('%s', (_what, digits, box, text, expected, next) => {
  const entry = enterDigits(digits, box, text);
  expect(entry.digits.map(digit => digit || '-').join('')).toBe(expected);
  expect(entry.box).toBe(next);
});
