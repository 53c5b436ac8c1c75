import { expect, test } from 'vitest';
import { withLine, withoutLine } from './prescription';

const line = (medication: string) => ({ medication, dosage: '', quantity: '1', startDate: '', endDate: '' });
const lines = (names: string) => names.split('').map(line);

test.each([
  ['nothing else has changed', 'A', 'A', 'AB'],
  ['another device has added one', 'AC', 'A', 'ACB'],
  ['another device has deleted one', '', 'A', 'B'],
  ['an earlier try has arrived', 'AB', 'A', 'AB'],
  ['there is one like it', 'AB', 'AB', 'ABB'],
])('adds a line where %s', (_, newest, known, end) => {
  expect(withLine(lines(newest), lines(known), line('B'))).toEqual(lines(end));
});

test.each([
  ['nothing else has changed', 'AB', 'AB', 'A'],
  ['another device has added one', 'ABC', 'AB', 'AC'],
  ['it is gone already', 'A', 'AB', 'A'],
  ['an earlier try has deleted one of two', 'AB', 'ABB', 'AB'],
  ['there are two of it', 'ABB', 'ABB', 'AB'],
])('deletes a line where %s', (_, newest, known, end) => {
  expect(withoutLine(lines(newest), lines(known), line('B'))).toEqual(lines(end));
});
