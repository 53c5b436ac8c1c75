import { afterEach, expect, test, vi } from 'vitest';
import { timesOf, writeSlot } from './appointmentTimes';

const appointment = { appointment_date: '2026-03-10', appointment_time: '10:00', status: 'pending' };
const completed = { ...appointment, status: 'completed' };

// The clock times are in UTC; Windhoek is two hours ahead.
test.each([
  ['before its start', appointment, '07:59:59', ['isAhead']],
  ['at the exact start time', appointment, '08:00:00', ['isOngoing']],
  ['while it runs', appointment, '08:00:01', ['isStarted', 'isOngoing']],
  ['at its end', appointment, '09:30:00', ['isStarted', 'isOngoing']],
  ['after its end', appointment, '09:30:01', ['isStarted', 'isOver']],
  ['completed while it runs', completed, '08:30:00', ['isStarted', 'isOver']],
  ['with an invalid time', { ...appointment, appointment_time: 'soon' }, '08:30:00', []],
])('the state of an appointment %s', (_name, one, clock, standing) => {
  const times = timesOf(one, Date.parse(`2026-03-10T${clock}Z`));
  expect(Object.entries(times).flatMap(([name, value]) => (value === true ? [name] : []))).toEqual(standing);
});

afterEach(() => vi.unstubAllEnvs());

test.each([
  ['Indian/Mauritius', '21:30', '11:30 PM'],
  ['Indian/Mauritius', '22:00', '12:00 AM\nWednesday, Mar 11'],
  ['America/New_York', '05:30', '11:30 PM\nMonday, Mar 9'],
])('in the time zone %s the slot at %s is shown as %s', (zone, time, text) => {
  vi.stubEnv('TZ', zone);
  expect(writeSlot({ date: '2026-03-10', time })).toBe(text);
});
