import { expect, test } from 'vitest';
import { timeLeft } from './countdown';

const now = Date.UTC(2026, 0, 31, 12);
const in_ = (seconds: number) => timeLeft(now + seconds * 1000, now);

test.each([
  [3 * 86_400 + 4 * 3600 + 5 * 60 + 6, { days: 3, hours: 4, minutes: 5, seconds: 6, isOver: false }],
  [40 * 86_400, { days: 40, hours: 0, minutes: 0, seconds: 0, isOver: false }],
  [0.2, { days: 0, hours: 0, minutes: 0, seconds: 1, isOver: false }],
  [0, { days: 0, hours: 0, minutes: 0, seconds: 0, isOver: true }],
  [Number.NaN, { days: 0, hours: 0, minutes: 0, seconds: 0, isOver: true }],
  [-90_000, { days: 0, hours: 0, minutes: 0, seconds: 0, isOver: true }],
])('splits %d seconds into days, hours, minutes and seconds', (seconds, left) =>
  expect(in_(seconds)).toEqual(left),
);
