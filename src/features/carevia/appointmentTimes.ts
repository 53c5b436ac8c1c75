import type { Dayjs } from 'dayjs';
import { momentToLocalDateTime } from '#/core/serverTime';
import type { AppointmentTime, Slot } from './records';

/** How long every appointment takes, in minutes. */
export const DURATION = 90;

export interface AppointmentTimes {
  /** In the device's zone, as `end`. */
  start: Dayjs;
  end: Dayjs;
  /** Until it begins it can be moved; at its very start it is neither ahead nor started. */
  isAhead: boolean;
  isStarted: boolean;
  isOngoing: boolean;
  /** Its time has passed, or it was completed before. */
  isOver: boolean;
}

/** Where an appointment stands at `now`. One whose time can't be read is nowhere. */
export function timesOf(
  { appointment_date, appointment_time, status }: AppointmentTime & { status?: string },
  now: number = Date.now(),
): AppointmentTimes {
  const start = momentToLocalDateTime(`${appointment_date} ${appointment_time}`);
  const end = start.add(DURATION, 'minute');
  const [first, last] = [start.valueOf(), end.valueOf()];
  return {
    start,
    end,
    isAhead: first > now,
    isStarted: first < now,
    isOngoing: status === 'pending' && first <= now && now <= last,
    isOver: status === 'completed' || now > last,
  };
}

/** A slot on the device's clock: "10:00 AM". One that is on another day there names that day as well. */
export function writeSlot({ date, time }: Slot): string {
  const start = momentToLocalDateTime(`${date} ${time}`);
  return start.format(start.format('YYYY-MM-DD') === date ? 'hh:mm A' : 'hh:mm A\ndddd, MMM D');
}

/** The start in full, on the device's clock: "Friday, May 3, 2024 2:30 PM". */
export function writeStart(time: AppointmentTime): string {
  const { start } = timesOf(time);
  return start.isValid() ? start.format('dddd, MMMM D, YYYY h:mm A') : '-';
}
