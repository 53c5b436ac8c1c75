import { expect, test } from 'vitest';
import { demoUsers } from '../../../../local-platform/demoUsers';
import { isWarningCertain, numberProblem, toEntry, toRequest, withNewerPhoto } from './profile';

const { selma } = demoUsers;
const held = toEntry(selma);

test.each([
  ['811234567', '+264', undefined, '811234567'],
  ['811234568', '+264', undefined, '811234568'],
  ['811234568', '+27', undefined, '811234568'],
  ['2025550123', '+1', undefined, '2025550123'],
  ['811234567', '+230', 'Phone number must be 8 digits.', '811234567'],
  ['0812223334', '+264', undefined, '812223334'],
  ['081222333', '+264', 'Phone number must be 10 digits.', '81222333'],
  ['52512345', '+230', undefined, '52512345'],
  ['0812223334', '+230', 'Phone number must be 8 digits.', '812223334'],
  ['', '+264', 'Phone number must be 10 digits.', ''],
  ['8122233399', '+264', 'Phone numbers in Namibia begin with 06 or 08.', '8122233399'],
])('number %j, dial code %s: error %s, sent: %j', (number, dialCode, problem, sent) => {
  const phone = { dialCode, number };
  expect(numberProblem(phone, held.phone)).toBe(problem);
  expect(toRequest(selma.id, { ...held, phone }).cellphone).toBe(sent);
});

test('a number with a wrong length is accepted only if it was saved before', () => {
  const namibian = (number: string) => ({ dialCode: '+264', number });
  expect(numberProblem(namibian('081222333'), namibian('81222333'))).toBeUndefined();
  // A landline number is as short.
  expect(numberProblem(namibian('081222333'), namibian('61229851'))).toBe('Phone number must be 10 digits.');
});

test('a user without a phone number may choose another dial code', () => {
  expect(numberProblem({ dialCode: '+230', number: '' }, { dialCode: '+264', number: '' })).toBeUndefined();
});

test.each([
  ['061 229 851', '+264', 'accepted'],
  ['081 222 333', '+264', 'refused'],
  // A mobile number.
  ['060 222 333', '+264', 'refused'],
  ['212 3456', '+230', 'accepted'],
  ['5251 234', '+230', 'refused'],
  ['30 123456', '+49', 'saved with a warning'],
])('the number %s, dial code %s, is %s', (text, dialCode, outcome) => {
  const phone = { dialCode, number: text.replaceAll(' ', '') };
  const ifWarned = isWarningCertain(phone) ? 'refused' : 'saved with a warning';
  expect(numberProblem(phone, held.phone) ? ifWarned : 'accepted').toBe(outcome);
});

test('sends a password only if it is new, and never the fields that only the form needs', () => {
  const sent = toRequest(selma.id, held);
  expect(sent.password).toBeNull();
  expect(sent).not.toHaveProperty('locationName');
  const ageless = toEntry({ ...selma, date_of_birth: '0000-00-00' });
  expect(ageless.date_of_birth).toBe('');
  expect(toRequest(selma.id, ageless).date_of_birth).toBe('0000-00-00');
});

test('a photo that was changed while the profile was being saved is kept', () => {
  const answer = { ...selma, name: 'Selma N.' };
  const withPhoto = { ...selma, image_name: 'new', img_url: '/new' };
  expect(withNewerPhoto(answer, selma, withPhoto)).toEqual({ ...withPhoto, name: 'Selma N.' });
  expect(withNewerPhoto({ ...answer, image_name: 'elsewhere' }, selma, selma).image_name).toBe('elsewhere');
});
