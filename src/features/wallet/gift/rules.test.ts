import { expect, test } from 'vitest';
import { findContacts, isComplete } from './rules';

test.each([
  ['', 'Hi', false],
  ['   ', 'Hi', false],
  ['081 234 5678', '', false],
  [' 081 234 5678 ', ' ', true],
])('a gift to "%s" that says "%s" can go on: %s', (cellphone, message, canGoOn) => {
  expect(isComplete({ cellphone, message })).toBe(canGoOn);
});

test('contacts without a mobile number are not offered, whatever they are called', () => {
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
