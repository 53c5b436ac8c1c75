import { expect, test } from 'vitest';
import { namibia } from '#/core/formats/currentCountry';
import { formatPhone, friendIn, problemOf, toEntry, toRequest } from './friend';

const namibian = friendIn(namibia);
const phone = { ...namibian.phone, number: '0811234567' };
const friend = { ...namibian, name: 'Ndapewa', relationship: 'Sister', phone };
const stored = { id: 1, name: 'Ndapewa', relationship: 'Sister', contact_number: '0811234567' };

test.each([
  ['with complete entries', {}, false, undefined],
  ['without a required surname', {}, true, 'surname'],
  [
    'without a name and with a wrong number',
    { name: ' ', phone: { ...phone, number: '081' } },
    false,
    'name',
  ],
])('finds the wrong field of a friend %s', (_, change, hasSurname, field) => {
  expect(problemOf({ ...friend, ...change }, hasSurname)?.field).toBe(field);
});

const FOREIGN = 'Please enter a phone number in Namibia or Mauritius.';

test.each([
  ['+264', '0811234567', '0811234567'],
  ['+264', '811234567', '0811234567'],
  ['+264', '0612063111', '0612063111'],
  ['+230', '52512345', '52512345'],
  ['+264', '081123456', 'Phone number must be 10 digits.'],
  ['+264', '264811234', 'Phone number must be 10 digits.'],
  ['+264', '2648112345', 'Please enter the phone number without +264.'],
  ['+230', '0811234567', 'Phone number must be 8 digits.'],
  ['+27', '0821234567', FOREIGN],
  // Numbers from South Africa and Norway, and a Namibian one with a digit too many.
  ['+264', '0721234567', 'Phone numbers in Namibia begin with 06 or 08.'],
  ['+264', '4791234567', 'Phone numbers in Namibia begin with 06 or 08.'],
  ['+264', '8112345678', 'Phone numbers in Namibia begin with 06 or 08.'],
])('dial code %s, number %s: %s', (dialCode, number, expected) => {
  const entry = { ...friend, phone: { ...phone, dialCode, number } };
  expect(problemOf(entry, false)?.message ?? toRequest(entry).contact_number).toBe(expected);
});

test.each([
  ['an old number stays', '061 22', undefined, {}, undefined],
  [
    'a changed number is checked',
    '061 22',
    undefined,
    { number: '06122' },
    'Phone number must be 10 digits.',
  ],
  ['the same number in another country is checked', '0811234567', undefined, { dialCode: '+27' }, FOREIGN],
  ['a number with a stored dial code can change', '0821234567', '27', { number: '0821234568' }, undefined],
])('%s', (_, contact_number, cellphone_country_code, change, message) => {
  const known = { ...stored, contact_number, cellphone_country_code };
  const entry = toEntry(known);
  const edited = { ...entry, name: 'Marie', phone: { ...entry.phone, ...change } };
  expect(problemOf(edited, false, known)?.message).toBe(message);
});

test.each([undefined, '+264'])('a number from Mauritius gets its dial code if the stored one is %s', code => {
  const friend = { ...stored, contact_number: '57654321', cellphone_country_code: code };
  expect(toEntry(friend).phone).toMatchObject({ iso2: 'mu', dialCode: '+230' });
});

test('name and surname are sent together, and no dial code', () => {
  expect(toRequest({ ...friend, surname: 'Amutenya' })).toEqual({
    name: 'Ndapewa Amutenya',
    contact_number: '0811234567',
    relationship: 'Sister',
  });
});

test.each([
  ['0811234567', '081 123 4567'],
  ['52512345', '52512345'],
  ['', ''],
])('formats the number %j without losing digits', (number, shown) => expect(formatPhone(number)).toBe(shown));
