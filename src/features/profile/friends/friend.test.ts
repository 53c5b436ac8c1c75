import { expect, test } from 'vitest';
import { namibia } from '#/core/formats/currentCountry';
import { formatPhone, friendIn, problemOf, toEntry, toRequest } from './friend';

const friend = {
  ...friendIn(namibia),
  name: 'Ndapewa',
  relationship: 'Sister',
  contact_number: '0811234567',
};

test.each([
  ['with complete entries', {}, false, undefined],
  ['without a required surname', {}, true, 'surname'],
  ['without a name and with a wrong number', { name: ' ', contact_number: '081' }, false, 'name'],
  ['with a number that lacks a digit', { contact_number: '081123456' }, false, 'contact_number'],
  ['in another country', { cellphone_country_code: '+27' }, false, 'contact_number'],
  ['with a dial code in the number', { contact_number: '2648112345' }, false, 'contact_number'],
  ['with a dial code and too few digits', { contact_number: '264811234' }, false, 'contact_number'],
  ['in Mauritius', { cellphone_country_code: '+230', contact_number: '52512345' }, false, undefined],
  ['with a number too long for Mauritius', { cellphone_country_code: '+230' }, false, 'contact_number'],
])('finds the wrong field of a friend %s', (_, change, hasSurname, field) => {
  expect(problemOf({ ...friend, ...change }, hasSurname)?.field).toBe(field);
});

test('an old number is only checked if it was changed, and a number from Mauritius gets its dial code', () => {
  const known = { id: 1, name: 'Marie', relationship: 'Aunt', contact_number: '061 22' };
  const edited = { ...toEntry(known), name: 'Marie-Anne' };
  expect(problemOf(edited, false, known)).toBeUndefined();
  expect(problemOf({ ...edited, contact_number: '06122' }, false, known)?.field).toBe('contact_number');
  expect(toEntry({ ...known, contact_number: '57654321' })).toMatchObject({
    iso2: 'mu',
    cellphone_country_code: '+230',
  });
});

test("the dial code isn't sent, and the number keeps its leading zero", () => {
  expect(toRequest({ ...friend, surname: 'Amutenya' })).toEqual({
    name: 'Ndapewa Amutenya',
    contact_number: '0811234567',
    relationship: 'Sister',
  });
  expect(toRequest({ ...friend, contact_number: '811234567' })).toMatchObject({
    contact_number: '0811234567',
  });
});

test.each([
  ['0811234567', '081 123 4567'],
  ['52512345', '52512345'],
  ['', ''],
])('formats the number %j without losing digits', (number, shown) => expect(formatPhone(number)).toBe(shown));
