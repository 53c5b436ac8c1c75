import { expect, test } from 'vitest';
import { demoUsers } from '../../../../local-platform/demoUsers';
import { isOddNumber, toEntry, toRequest, withNewerPhoto } from './profile';

const { selma } = demoUsers;
const held = toEntry(selma);

test.each([
  ['811234567', false, '811234567'],
  ['0812223334', false, '812223334'],
  ['081222333', true, '81222333'],
  ['', true, ''],
])('the number %j is odd: %s, and goes out as %j', (cellphone, isOdd, sent) => {
  const entry = { ...held, cellphone };
  expect(isOddNumber(entry, held)).toBe(isOdd);
  expect(toRequest(selma.id, entry).cellphone).toBe(sent);
});

test('without a new password none is sent, and what only the form needs never is', () => {
  const sent = toRequest(selma.id, held);
  expect(sent.password).toBeNull();
  expect(sent).not.toHaveProperty('confirmPassword');
  expect(toEntry({ ...selma, date_of_birth: '0000-00-00' }).date_of_birth).toBe('');
});

test('a photo that was changed meanwhile outlives the answer to the profile', () => {
  const answer = { ...selma, name: 'Selma N.' };
  const withPhoto = { ...selma, image_name: 'new', img_url: '/new' };
  expect(withNewerPhoto(answer, selma, withPhoto)).toEqual({ ...withPhoto, name: 'Selma N.' });
  expect(withNewerPhoto({ ...answer, image_name: 'elsewhere' }, selma, selma).image_name).toBe('elsewhere');
});
