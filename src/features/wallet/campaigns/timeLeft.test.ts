import { expect, test } from 'vitest';
import { endOf, getTimeLeftValues } from './timeLeft';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

test.each([
  [2 * DAY - 100, '01 23 59 59'],
  [0, '00 00 00 00'],
  [MINUTE, '00 00 01 00'],
  [100 * DAY, '100 00 00 00'],
  [-1, '-1 -1 -1 -1'],
  [-999, '-1 -1 -1 -1'],
  [-1.5 * MINUTE, '-1 -1 -2 -30'],
  [-MINUTE, '-1 -1 -1 00'],
])('%d ms are %s', (time, parts) => {
  expect(getTimeLeftValues(time).join(' ')).toBe(parts);
});

test.each([
  ['2026-06-01 12:00:00', Date.UTC(2026, 5, 1, 10)],
  ['2026-06-01T12:00:00Z', Date.UTC(2026, 5, 1, 12)],
  ['soon', null],
  [null, null],
])('the end %s is read as %s', (text, instant) => {
  expect(endOf(text)).toBe(instant);
});
