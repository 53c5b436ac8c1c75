import { expect, test } from 'vitest';
import { withLine, withoutLine } from './prescription';

const line = (medication: string) => ({ medication, dosage: '', quantity: '1', startDate: '', endDate: '' });
const lines = (names: string) => names.split('').map(line);

test.each([
  ['nothing else has changed', 'A', 'A', 'AB'],
  ['another device has added another line', 'AC', 'A', 'ACB'],
  ['another device has deleted a line', '', 'A', 'B'],
  ['an earlier attempt has already added it', 'AB', 'A', 'AB'],
  ['an equal line already exists', 'AB', 'AB', 'ABB'],
])('adds a line when %s', (_, newest, known, end) => {
  expect(withLine(lines(newest), lines(known), line('B'))).toEqual(lines(end));
});

test.each([
  ['nothing else has changed', 'AB', 'AB', 'A'],
  ['another device has added another line', 'ABC', 'AB', 'AC'],
  ['it is already deleted', 'A', 'AB', 'A'],
  ['an earlier attempt has already deleted one of two equal lines', 'AB', 'ABB', 'AB'],
  ['there are two equal lines', 'ABB', 'ABB', 'AB'],
])('deletes a line when %s', (_, newest, known, end) => {
  expect(withoutLine(lines(newest), lines(known), line('B'))).toEqual(lines(end));
});
