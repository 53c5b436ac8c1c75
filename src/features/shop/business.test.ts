import { expect, test } from 'vitest';
import { businessIdOf, dayText, hoursLine, minutesLine, priceLevel } from './business';

test.each([
  [{ id: 7, business_id: 8 }, 7],
  [{ id: 0, business_id: 8 }, 8],
  [{ business_id: 8 }, 8],
])('the id of a business with %j is %i', (ids, id) => {
  expect(businessIdOf({ name: '', ...ids })).toBe(id);
});

test.each([
  [4, '$ $ $ $ '],
  ['2', '$ $ '],
  [0, ''],
  [null, ''],
  ['cheap', ''],
])('an affordability of %j shows as "%s"', (affordability, marks) => {
  expect(priceLevel({ name: '', affordability })).toBe(marks);
});

test('shows how long collection and delivery take, if known', () => {
  const times = { average_collection_time_in_minutes: 15, average_delivery_time_in_minutes: 45 };
  expect(minutesLine({ name: '', ...times })).toBe('• 15min Collection • 45min Delivery');
  expect(minutesLine({ name: '', average_collection_time_in_minutes: 15 })).toBe('• 15min Collection');
  expect(minutesLine({ name: '' })).toBe('');
});

test('shows the opening hours', () => {
  expect([1, 6, 7, 0, 8].map(dayText)).toEqual(['Mondays', 'Saturday', 'Sunday', 'Sundays', 'Sundays']);
  expect(hoursLine({ day_of_the_week: 1, open_at: '08:00:00', close_at: '17:30:00' })).toBe('08:00 — 17:30');
});
