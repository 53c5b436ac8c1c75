import { serverTime } from '#/core/formats/serverTime';
import { isOn, listOf, textOf } from '#/core/platform/read';
import { DURATION } from './appointmentTimes';

export interface WeeklyScheduleDay {
  /** The slots are valid between these dates, both included. Empty if the day isn't available. */
  start_date: string;
  end_date: string;
  /** When appointments begin, as "HH:mm". */
  slots: string[];
  available: boolean;
}

/** Always seven days, from Sunday to Saturday. */
export type WeeklySchedule = WeeklyScheduleDay[];

/** A day in the form: it has a start and an end time in place of slots. */
export interface FormDay {
  start_date: string;
  end_date: string;
  start_time: string;
  end_time: string;
  available: boolean;
}

const MIDNIGHT = 24 * 60;
/** The latest time that can be picked. */
const LATEST_END = 22.5 * 60;
const closed: WeeklyScheduleDay = { start_date: '', end_date: '', slots: [], available: false };

function minutesOf(time: string): number {
  const [hours = Number.NaN, minutes = Number.NaN] = time.split(':').map(Number);
  return hours * 60 + minutes;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
const clock = (minutes: number) => `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;

/** Reads a week, whose keys are day numbers. A missing day isn't available. */
export function readWeek(week: unknown): WeeklySchedule {
  const days = (typeof week === 'string' ? JSON.parse(week || '{}') : week) ?? {};
  if (typeof days !== 'object') throw new TypeError('Not a week');
  return Array.from({ length: 7 }, (_, number) => {
    const day = days[number];
    if (!day) return closed;
    return {
      start_date: textOf(day.start_date),
      end_date: textOf(day.end_date),
      slots: listOf<unknown>(day.slots).map(textOf),
      available: isOn(day.available),
    };
  });
}

export const writeWeek = (week: WeeklySchedule): string => JSON.stringify({ ...week });

/** The start times of all appointments that begin before `end`. The last one may run past it. */
export function slotsBetween(start: string, end: string): string[] {
  const slots: string[] = [];
  const last = Math.min(minutesOf(end), MIDNIGHT);
  for (let time = minutesOf(start); time < last; time += DURATION) slots.push(clock(time));
  return slots;
}

/** Returns an end time that produces the same slots again, because the chosen one isn't stored. */
function endAfter(slot: string): string {
  const last = minutesOf(slot);
  const end = Math.min(last + DURATION, LATEST_END);
  return clock(end > last ? end : Math.min(last + 30, MIDNIGHT));
}

export function toFormDay({ slots, ...day }: WeeklyScheduleDay): FormDay {
  const last = slots.at(-1);
  return { ...day, start_time: slots[0] ?? '00:00', end_time: last ? endAfter(last) : '00:00' };
}

export const toStoredDay = ({ start_date, end_date, start_time, end_time, available }: FormDay) =>
  available ? { start_date, end_date, slots: slotsBetween(start_time, end_time), available } : closed;

/** The missing or wrong fields, which prevent a day from being saved. */
export function faultsOf(day: FormDay): (keyof FormDay)[] {
  if (!day.available) return [];
  const empty = (['start_date', 'end_date', 'start_time', 'end_time'] as const).filter(field => !day[field]);
  const isBackwards = day.start_time && day.end_time && minutesOf(day.start_time) >= minutesOf(day.end_time);
  return isBackwards ? [...empty, 'start_time', 'end_time'] : empty;
}

/** The slots that can still be booked on a day: neither past nor overlapping with an appointment. */
export function freeSlots(week: WeeklySchedule, date: string, taken: string[], now = Date.now()): string[] {
  const day = week[new Date(`${date}T00:00Z`).getUTCDay()];
  if (!day?.available || date < day.start_date || date > day.end_date) return [];
  const isTaken = (slot: string) =>
    taken.some(other => Math.abs(minutesOf(other) - minutesOf(slot)) < DURATION);
  return day.slots.filter(slot => !isTaken(slot) && serverTime(`${date} ${slot}`).valueOf() > now);
}
