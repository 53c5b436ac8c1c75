import { expect, test } from 'vitest';
import { amounts, totalOf, withoutCommas } from './amounts';

test('the total includes the fee, and is sent without commas', () => {
  expect(amounts.map(totalOf)).toEqual([
    '102.00',
    '204.00',
    '510.00',
    '1,020.00',
    '2,040.00',
    '5,100.00',
    '10,200.00',
  ]);
  expect(withoutCommas('10,200.00')).toBe('10200.00');
  expect(totalOf(null)).toBe('00');
});
