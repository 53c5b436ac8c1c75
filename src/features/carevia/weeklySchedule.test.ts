import { expect, test } from 'vitest';
import {
  faultsOf,
  freeSlots,
  readWeek,
  slotsBetween,
  toFormDay,
  toStoredDay,
  writeWeek,
} from './weeklySchedule';

const day = { start_date: '2026-03-01', end_date: '2026-03-31', available: true };

test.each([
  ['08:00', '12:00', ['08:00', '09:30', '11:00']],
  ['08:00', '09:30', ['08:00']],
  ['21:00', '22:30', ['21:00']],
  ['21:30', '24:00', ['21:30', '23:00']],
  ['21:30', '99:00', ['21:30', '23:00']],
  ['10:00', '09:00', []],
  ['', '12:00', []],
])('the slots from %s to %s are %j', (start, end, slots) => {
  expect(slotsBetween(start, end)).toEqual(slots);
});

test.each([
  [['08:00', '09:30', '11:00'], '12:30'],
  [['20:30', '22:00'], '22:30'],
  [['22:30'], '23:00'],
  [['23:45'], '24:00'],
])('a stored day with the slots %j ends at %s in the form and is saved unchanged', (slots, end) => {
  const opened = toFormDay({ ...day, slots });
  expect(opened).toMatchObject({ start_time: slots[0], end_time: end });
  expect(toStoredDay(opened)).toEqual({ ...day, slots });
});

test('a week always has seven days, which are read by their number', () => {
  const monday = { ...day, slots: ['08:00'] };
  const week = readWeek(JSON.stringify({ 1: { ...monday, available: 1 } }));
  expect(week.map(({ available }) => available)).toEqual([false, true, false, false, false, false, false]);
  expect(readWeek(writeWeek(week))).toEqual(week);
  expect(Object.keys(JSON.parse(writeWeek(week)))).toEqual(['0', '1', '2', '3', '4', '5', '6']);
  for (const none of [null, '', '{}', undefined]) expect(readWeek(none)).toHaveLength(7);
  expect(() => readWeek('{"1":')).toThrow();
});

test.each([
  [{}, []],
  [{ end_date: '' }, ['end_date']],
  [{ end_time: '08:00' }, ['start_time', 'end_time']],
  [{ end_time: '' }, ['end_time']],
  [{ end_date: '', available: false }, []],
])('a day with %j has the wrong fields %j', (change, faults) => {
  expect(faultsOf({ ...day, start_time: '08:00', end_time: '12:00', ...change })).toEqual(faults);
});

// 10 March 2026 is a Tuesday; in Windhoek it is 09:00 then.
const now = Date.parse('2026-03-10T07:00Z');
const week = readWeek({ 2: { ...day, slots: ['08:00', '09:30', '11:00', '12:30'] } });

test.each([
  ['today, without past ones', '2026-03-10', [], ['09:30', '11:00', '12:30']],
  ['next week, all of them', '2026-03-17', [], ['08:00', '09:30', '11:00', '12:30']],
  ['without booked ones', '2026-03-17', ['09:30'], ['08:00', '11:00', '12:30']],
  ['without those that overlap with an older booking', '2026-03-17', ['10:00'], ['08:00', '12:30']],
  ['none on other days', '2026-03-18', [], []],
  ['none after the last day', '2026-04-07', [], []],
  ['none on an invalid date', 'tomorrow', [], []],
])('the free slots: %s', (_name, date, taken, free) => {
  expect(freeSlots(week, date, taken, now)).toEqual(free);
});
