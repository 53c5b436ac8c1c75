import { expect, test } from 'vitest';
import { discountedPrice, findByName, isAllowed, validity } from './rules';

test.each([
  ['2024-03-01 00:00:00', '01 March 2024'],
  ['2024-03-01T23:59:59Z', '01 March 2024'],
  ['2024-03-01T00:30:00+02:00', '01 March 2024'],
  ['2024-12-31', '31 December 2024'],
  ['until sold out', 'until sold out'],
])('%s is shown as %s, without converting the time zone', (time, day) => {
  expect(validity(time, time)).toBe(`VALID FROM ${day} - ${day}`);
});

test.each([
  [200, 15, 170],
  [150, 10, 135],
  [1500, 0, 1500],
  [0, 20, 0],
])('%d with %d per cent discount costs %d', (value_nad, discount, now) => {
  expect(discountedPrice({ value_nad, discount })).toBe(now);
});

test('finds a name by any part of it, ignoring the case and a trailing space', () => {
  const rows = ['Braai box', 'A kite', 'BRAAI'].map(name => ({ name }));
  expect(findByName(rows, 'bRaAi ')).toEqual([rows[0], rows[2]]);
  expect(findByName(rows, '')).toEqual(rows);
});

const [open, premium] = [0 as const, 1 as const];
test.each([
  ['an open offer', open, { premium_member: 0 }, false, true],
  ['a premium offer, as a premium member', premium, { premium_member: 1 }, false, true],
  ['a premium offer, as another user', premium, { premium_member: 0 }, true, false],
  ["a premium offer, by its own field if the status isn't loaded", premium, null, true, true],
  ['a premium offer, by its own field if the status lacks the membership', premium, {}, true, true],
  ['a premium offer, if neither tells that the user is a member', premium, null, false, false],
])('whether the user can get %s', (_, is_premium, status, is_user_premium, allowed) => {
  expect(isAllowed({ is_premium, is_user_premium }, status)).toBe(allowed);
});
