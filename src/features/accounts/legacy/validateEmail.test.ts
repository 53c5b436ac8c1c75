/*
 * Checks that validateEmail accepts dotted, quoted and bracketed IP forms, and rejects incomplete
 * hosts, double dots, unquoted spaces and lists of addresses.
 */
import { expect, test } from 'vitest';
import { validateEmail } from './validateEmail';

test.each([
  ['selma.nangolo@mail.example.com', true],
  ['"selma nangolo"@example.com', true],
  ['selma@[192.168.0.1]', true],
  ['selma@example', false],
  ['selma@example.c', false],
  ['selma..nangolo@example.com', false],
  ['selma nangolo@example.com', false],
  ['selma@example.com, anil@example.com', false],
])('accepts %s as an e-mail address: %s', (text, isAddress) => {
  expect(validateEmail(text)).toBe(isAddress);
});
