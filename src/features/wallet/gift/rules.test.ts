import { expect, test } from 'vitest';
import { canReceive, findContacts, isComplete } from './rules';

test.each([
  ['', 'Hi', false],
  ['   ', 'Hi', false],
  ['081 234 5678', '', false],
  [' 081 234 5678 ', ' ', true],
])('a gift for the number "%s" with the message "%s" is complete: %s', (cellphone, message, canGoOn) => {
  expect(isComplete({ cellphone, message })).toBe(canGoOn);
});

test.each([
  ['081 234 5678', true],
  ['812345678', true],
  ['+264 (0)81 234 5678', true],
  ['00264812345678', true],
  ['5251 2345', true],
  ['+230 7012 3456', true],
  // In South Africa and on Réunion.
  ['072 123 4567', true],
  ['0692 12 34 56', true],
  ['+61 412 345 678', true],
  ['01 234 5678', false],
  ['081 234 567', false],
  ['081 234 56789', false],
  ['+264 81 234 567', false],
  ['264 81 234 567', false],
  ['+264 18 234 5678', false],
  ['5251 234', false],
  ['5251 23456', false],
  ['+230 5251 234', false],
  ['hello', false],
])('a voucher can be sent to "%s": %s', (cellphone, can) => {
  expect(canReceive({ cellphone, message: 'Hi' })).toBe(can);
});

test('only contacts with a mobile number are offered', () => {
  const person = (name: string, ...labels: string[]) => ({
    id: name,
    name,
    phoneNumbers: labels.map(label => ({ label, number: '1' })),
  });
  const johannes = person('Johannes', 'home', 'mobile');
  const contacts = [johannes, person('Johanna', 'work'), person('Selma', 'mobile'), person('')];
  expect(findContacts(contacts, 'JOHAN')).toEqual([johannes]);
  expect(findContacts(contacts, '')).toHaveLength(2);
});
