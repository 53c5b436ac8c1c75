import dayjs, { type Dayjs } from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';
import { AppConfig } from '../platform/config';

dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(relativeTime);

const OFFSET = /(Z|[+-]\d{2}:?\d{2})$/i;
const HAS_TIME = /\d{2}:\d{2}/;

/** Reads a time of the platform. Without an explicit offset it is a time in the platform's time zone. */
export function serverTime(time: string): Dayjs {
  const hasOffset = HAS_TIME.test(time) && OFFSET.test(time);
  return hasOffset ? dayjs(time) : dayjs.tz(time, AppConfig.TIMEZONE);
}

/**
 * The time in the platform's time zone. `tz()` only gives the offset here, because it converts times through
 * a text that the JavaScript engine of phones can't read.
 */
export function localizeDate(time: string): string {
  const instant = serverTime(time).utc();
  const clock = instant.format('YYYY-MM-DD HH:mm');
  return instant.utcOffset(dayjs.tz(clock, AppConfig.TIMEZONE).utcOffset()).format();
}

export const momentToLocalDateTime = (time: string): Dayjs => serverTime(time).local();

/** Two dates, since some time zones match the platform's only in summer or only in winter. */
const seasons = ['2026-01-01 12:00', '2026-07-01 12:00'];

/** Whether the device's time differs from the platform's. If so, scenes must say which one they show. */
export const hasOtherClock = (): boolean =>
  seasons.some(time => serverTime(time).valueOf() !== dayjs(time).valueOf());

/** Formats a date. An invalid one is returned unchanged. */
export function formatDate(date: string | null | undefined, format: string): string {
  const day = dayjs(date ?? '');
  return day.isValid() ? day.format(format) : (date ?? '');
}

export const isToday = (time: string | Dayjs, now = Date.now()): boolean => dayjs(time).isSame(now, 'day');

/** "5 minutes ago". If the device's clock is slow, a time in the future counts as just now. */
export const timeSince = (instant: Dayjs, now: number): string =>
  (instant.isAfter(now) ? dayjs(now) : instant).from(now);

/**
 * "5 minutes ago" for today, else "Jan 5". An invalid time is returned unchanged. Components call it inside
 * `TimeText`, which passes `now`.
 */
export function convertChatTime(time: string, now = Date.now()): string {
  const instant = serverTime(time).local().startOf('second');
  if (!instant.isValid()) return time;
  // The device's clock may be a day behind.
  return isToday(instant, now) || instant.isAfter(now) ? timeSince(instant, now) : instant.format('MMM D');
}
