import dayjs, { type Dayjs } from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';
import { AppConfig } from './config';

dayjs.extend(utc);
dayjs.extend(timezone);
dayjs.extend(relativeTime);

const OFFSET = /(Z|[+-]\d{2}:?\d{2})$/i;
const HAS_TIME = /\d{2}:\d{2}/;

/** The instant of a time from the platform: an explicit offset wins, else it is a wall-clock time of the configured zone. */
export function serverTime(time: string): Dayjs {
  const hasOffset = HAS_TIME.test(time) && OFFSET.test(time);
  return hasOffset ? dayjs(time) : dayjs.tz(time, AppConfig.TIMEZONE);
}

/** `tz()` would convert the instant by way of a text that the phones' engine can't read: here it only tells the offset. */
export function localizeDate(time: string): string {
  const instant = serverTime(time).utc();
  const clock = instant.format('YYYY-MM-DD HH:mm');
  return instant.utcOffset(dayjs.tz(clock, AppConfig.TIMEZONE).utcOffset()).format();
}

export const momentToLocalDateTime = (time: string): Dayjs => serverTime(time).local();

/** Both halves of a year: there are zones that agree with the platform's in one alone. */
const seasons = ['2026-01-01 12:00', '2026-07-01 12:00'];

/** Whether the device's clock is another one than the platform's: whatever shows the latter has to say so then. */
export const hasOtherClock = (): boolean =>
  seasons.some(time => serverTime(time).valueOf() !== dayjs(time).valueOf());

/** A date as this format writes it; one that can't be read stands as it came. */
export function formatDate(date: string | null | undefined, format: string): string {
  const day = dayjs(date ?? '');
  return day.isValid() ? day.format(format) : (date ?? '');
}

export const isToday = (time: string | Dayjs, now = Date.now()): boolean => dayjs(time).isSame(now, 'day');

/** "5 minutes ago". On a device whose clock is slow, what has just come would lie ahead. */
export const timeSince = (instant: Dayjs, now: number): string =>
  (instant.isAfter(now) ? dayjs(now) : instant).from(now);

/** "5 minutes ago" for today, else "Jan 5". One that can't be read stands as it came. What is drawn gives the time. */
export function convertChatTime(time: string, now = Date.now()): string {
  const instant = serverTime(time).local().startOf('second');
  if (!instant.isValid()) return time;
  // A clock may be a day behind.
  return isToday(instant, now) || instant.isAfter(now) ? timeSince(instant, now) : instant.format('MMM D');
}
