import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  convertChatTime,
  formatDate,
  hasOtherClock,
  localizeDate,
  momentToLocalDateTime,
  serverTime,
} from './serverTime';

// A device far west of the platform, whose clock is 7 hours behind Windhoek's.
beforeEach(() => vi.stubEnv('TZ', 'America/New_York'));
afterAll(() => vi.unstubAllEnvs());
afterEach(() => vi.useRealTimers());

/** On phones, JavaScript can't read the dates that `toLocaleString` writes. So `serverTime.ts` must not need them. */
vi.spyOn(Date.prototype, 'toLocaleString').mockReturnValue('unreadable');

test.each([
  ['2026-01-15 10:00', '2026-01-15T08:00:00.000Z'],
  ['2026-01-15 10:00:30', '2026-01-15T08:00:30.000Z'],
  ['2026-01-15', '2026-01-14T22:00:00.000Z'],
  ['2026-01-15T10:00:00.000000Z', '2026-01-15T10:00:00.000Z'],
  ['2026-01-15T10:00:00-05:00', '2026-01-15T15:00:00.000Z'],
])('the time %s of the platform is %s', (time, instant) => {
  expect(serverTime(time).toISOString()).toBe(instant);
});

test("converts a time to the platform's or the device's time zone", () => {
  expect(localizeDate('2026-01-15 10:00')).toBe('2026-01-15T10:00:00+02:00');
  expect(localizeDate('2026-01-15T10:00:00Z')).toBe('2026-01-15T12:00:00+02:00');
  expect(momentToLocalDateTime('2026-01-15 10:00').format('D MMM HH:mm')).toBe('15 Jan 03:00');
});

test.each([
  ['Africa/Windhoek', false],
  ['Africa/Johannesburg', false],
  ['Indian/Mauritius', true],
  // Has the same time as Windhoek only in summer.
  ['Europe/Berlin', true],
])('a device in %s shows another time than the platform: %s', (zone, isOther) => {
  vi.stubEnv('TZ', zone);
  expect(hasOtherClock()).toBe(isOther);
});

test.each([
  // "Today" is the device's day: 06:59 in Windhoek is still the day before in New York.
  ['2026-01-15 16:55', '5 minutes ago'],
  ['2026-01-15 07:00', '10 hours ago'],
  // The message has arrived, so it isn't from the future: the device's clock is slow.
  ['2026-01-15 18:00', 'a few seconds ago'],
  ['2026-01-15 06:59', 'Jan 14'],
  ['2026-01-16 17:00', 'a few seconds ago'],
  ['2 days ago', '2 days ago'],
])('the time of a message from %s is shown as "%s"', (time, text) => {
  expect(convertChatTime(time, Date.parse('2026-01-15T15:00:00Z'))).toBe(text);
});

test.each([
  ['2026-01-15 10:00', '15 Jan 2026'],
  ['soon', 'soon'],
  // A missing date must not become today.
  [undefined, ''],
])('the date %s is shown as "%s"', (date, text) => {
  expect(formatDate(date, 'D MMM YYYY')).toBe(text);
});
