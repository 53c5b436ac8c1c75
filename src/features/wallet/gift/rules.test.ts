import { expect, test } from 'vitest';
import { findContacts, isComplete } from './rules';

test.each([
  ['', 'Hi', false],
  ['   ', 'Hi', false],
  ['081 234 5678', '', false],
  [' 081 234 5678 ', ' ', true],
])('a gift for the number "%s" with the message "%s" is complete: %s', (cellphone, message, canGoOn) => {
  expect(isComplete({ cellphone, message })).toBe(canGoOn);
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
