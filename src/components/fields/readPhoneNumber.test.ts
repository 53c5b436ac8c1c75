import { expect, test } from 'vitest';
import { readPhoneNumber } from './readPhoneNumber';

const namibian = { dialCode: '+264' };
const withZero = { ...namibian, keepsZero: true, maxLength: 10 };
const mauritian = { dialCode: '+230', keepsZero: true, maxLength: 8 };

test.each([
  ['0', namibian, ''],
  ['081 234-5678', namibian, '812345678'],
  ['+264 81 234 5678', namibian, '812345678'],
  ['+264 081 234 5678', namibian, '812345678'],
  ['00264 81 234 5678', namibian, '812345678'],
  // Phones may copy a number with invisible characters around it.
  ['\u202a+264 61 229 851\u202c', namibian, '61229851'],
  ['(+264) 61 229 851', namibian, '61229851'],
  ['264812', namibian, '264812'],
  // The dial code is chosen afterwards.
  ['00264 81 234 5678', { dialCode: '+230' }, '264812345678'],
  ['081 234 5678', withZero, '0812345678'],
  ['+264 81 234 5678', withZero, '0812345678'],
  ['264812345678', withZero, '0812345678'],
  ['00264812345678', withZero, '0812345678'],
  ['+44 (0)7911 123456', { ...withZero, dialCode: '+44' }, '7911123456'],
  // A number that is too long keeps all digits, so that the form refuses it.
  ['+27 82 123 4567', withZero, '27821234567'],
  ['08123456789', withZero, '08123456789'],
  ['07911 123456', withZero, '07911123456'],
  ['26771123456', { ...withZero, dialCode: '+267' }, '26771123456'],
  ['+230 5251 2345', mauritian, '52512345'],
  // A landline number.
  ['+230 212 3456', mauritian, '2123456'],
  ['230123456', mauritian, '230123456'],
  // Typed by hand: numbers in Kazakhstan may begin with the same digit as the dial code.
  ['7012345678', { ...withZero, dialCode: '+7' }, '7012345678'],
  ['70123456789', { ...withZero, dialCode: '+7', previous: '7012345678' }, '70123456789'],
  // Pasted over another number.
  ['27829999999', { ...withZero, dialCode: '+27', previous: '0821234567' }, '0829999999'],
  ['+1 202 555 0123', { ...withZero, previous: '2025550123' }, '12025550123'],
  ['0812345678', { ...namibian, previous: '27821234567' }, '812345678'],
  // The user corrects a single digit.
  ['025550123', { dialCode: '+1', previous: '2025550123' }, '025550123'],
  ['08192345678', { ...withZero, previous: '0812345678' }, '08192345678'],
  ['26481234567', { ...withZero, previous: '264812345678' }, '26481234567'],
])('reads the number without its dial code from "%s"', (text, rules, number) => {
  expect(readPhoneNumber(text, rules)).toBe(number);
});

test.each([
  ['264812345678', withZero, '0812345678'],
  ['2640812345678', withZero, '0812345678'],
  ['264812345678', { ...namibian, maxLength: 10 }, '812345678'],
  ['23052512345', mauritian, '52512345'],
  ['2302123456', mauritian, '2123456'],
  // These are too long, so the form refuses them: a digit is missing, or the dial code is another one.
  ['26481234567', withZero, '26481234567'],
  ['23052512345', withZero, '23052512345'],
  ['264812345678', mauritian, '264812345678'],
  ['27821234567', { ...withZero, dialCode: '+27' }, '27821234567'],
  ['0027821234567', withZero, '0027821234567'],
  // Numbers from South Africa, Britain and Indonesia, typed before their dial code is chosen.
  ['0721234567', { dialCode: '+230', maxLength: 8 }, '721234567'],
  ['07911123456', withZero, '07911123456'],
  ['7911123456', mauritian, '7911123456'],
  ['081234567890', withZero, '081234567890'],
  ['0812345678', withZero, '0812345678'],
  ['7012345678', { ...withZero, dialCode: '+7' }, '7012345678'],
  ['919123456789', { ...withZero, dialCode: '+91' }, '919123456789'],
  // In some countries, numbers are longer.
  ['015112345678', { ...withZero, dialCode: '+49' }, '015112345678'],
])('reads the number from "%s" typed digit by digit', (typed, rules, number) => {
  const type = (previous: string, digit: string) => readPhoneNumber(previous + digit, { ...rules, previous });
  expect([...typed].reduce(type, '')).toBe(number);
});
