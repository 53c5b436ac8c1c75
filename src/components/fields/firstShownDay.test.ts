import { expect, test } from 'vitest';
import { firstShownDay } from './firstShownDay';

test.each([
  ['the chosen day', { value: '1990-05-04', max: '2011-12-31' }, '1990-05-04'],
  ['today', { value: '' }, '2026-12-22'],
  ['the last day that can be chosen', { value: '', min: '1876-12-22', max: '2011-12-22' }, '2011-12-22'],
  ['the first day that can be chosen', { value: '', min: '2027-01-01' }, '2027-01-01'],
])('a calendar opens on %s', (_what, choice, expected) => {
  expect(firstShownDay(choice, '2026-12-22')).toBe(expected);
});
