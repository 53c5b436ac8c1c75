import type { Dayjs } from 'dayjs';
import { momentToLocalDateTime } from '#/core/formats/serverTime';
import type { AppointmentTime, Slot } from './records';

/** How long every appointment takes, in minutes. */
export const DURATION = 90;

export interface AppointmentTimes {
  /** In the device's time zone, like `end`. */
  start: Dayjs;
  end: Dayjs;
  /**
   * Before the start, when the appointment can still be moved. At the exact start time `isAhead` and
   * `isStarted` are both false.
   */
  isAhead: boolean;
  isStarted: boolean;
  isOngoing: boolean;
  /** After the end, or once the appointment is marked as completed. */
  isOver: boolean;
}

/** Whether an appointment is ahead, running or over at `now`. It is none of these if its time is invalid. */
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

/** A slot's time in the device's time zone: "10:00 AM". The date is added if it differs there. */
export function writeSlot({ date, time }: Slot): string {
  const start = momentToLocalDateTime(`${date} ${time}`);
  return start.format(start.format('YYYY-MM-DD') === date ? 'hh:mm A' : 'hh:mm A\ndddd, MMM D');
}

/** The date and time of the start in the device's time zone: "Friday, May 3, 2024 2:30 PM". */
export function writeStart(time: AppointmentTime): string {
  const { start } = timesOf(time);
  return start.isValid() ? start.format('dddd, MMMM D, YYYY h:mm A') : '-';
}
