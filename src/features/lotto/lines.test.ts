import { expect, test, vi } from 'vitest';
import { costsOf } from './costs';
import { emptyLine, isComplete, quickPick, toggle } from './lines';
import type { Lottery } from './records';

const lottery = (numbers: Partial<Lottery>) =>
  ({ balltoselect: 3, total_ball: 6, powerballtoselect: 1, total_powerball: 2, ...numbers }) as Lottery;

const chosen = { balls: [5, 1, 3], powerballs: [], quickpick: 1 as const };

test.each([
  ['a new number is added at the end', { ...chosen, balls: [5, 1] }, 'balls', 3, { balls: [5, 1, 3] }],
  ['a chosen number is removed, even from a full line', chosen, 'balls', 1, { balls: [5, 3] }],
  ['a power ball may have the same number as a normal ball', chosen, 'powerballs', 1, { powerballs: [1] }],
] as const)('%s', (_, line, kind, number, changed) => {
  const before = { ...line, balls: [...line.balls], powerballs: [...line.powerballs] };
  expect(toggle(before, lottery({}), kind, number)).toEqual({ ...before, ...changed, quickpick: 0 });
});

test('nothing is added to a full line', () => {
  expect(toggle(chosen, lottery({}), 'balls', 2)).toBeNull();
});

test.each([
  ['with power balls', lottery({})],
  ['without power balls', lottery({ powerballtoselect: 0, total_powerball: 0 })],
  ['in which all numbers are chosen', lottery({ balltoselect: 6 })],
])('quick pick fills a line of a lottery %s, and can draw every number', (_, played) => {
  const seen = new Set<number>();
  for (let time = 0; time < 300; time += 1) {
    const line = quickPick(played);
    expect(isComplete(line, played)).toBe(true);
    expect(new Set(line.balls).size).toBe(played.balltoselect);
    for (const ball of line.balls) seen.add(ball);
  }
  expect([...seen].sort()).toEqual([1, 2, 3, 4, 5, 6]);
});

test('quick pick can draw the first and the last number', () => {
  const random = vi.spyOn(Math, 'random');
  random.mockReturnValue(0);
  expect(quickPick(lottery({})).balls).toEqual([1, 2, 3]);
  random.mockReturnValue(0.999_999);
  expect(quickPick(lottery({})).balls).toEqual([6, 5, 4]);
  random.mockRestore();
});

test('a line without any numbers or without its power ball is incomplete', () => {
  expect(isComplete(emptyLine, lottery({}))).toBe(false);
  expect(isComplete(chosen, lottery({}))).toBe(false);
});

test.each([
  [5, 2.5, true, 3, '7.50', '22.50'],
  ['5', undefined, false, 1, '5.00', '5.00'],
  [0.1, 0.2, true, 3, '0.30', '0.90'],
  ['1.005', 0, true, 1, '1.01', '1.01'],
  ['1,250.00', '2.50', true, 2, '1252.50', '2505.00'],
  [0.125, 0, true, 3, '0.13', '0.38'],
])('a line for %s, with an add-on for %s (chosen: %s), on %i lines: one costs %s, all cost %s', (...row) => {
  const [line_price, line_plus1_price, plusOne, lines, entry, total] = row;
  const plus1 = { line_plus1_price, allowed: true, estimate: 1 } as Lottery['plus1'];
  const costs = costsOf(lottery({ line_price, plus1 }), { lines, plusOne, plusTwo: false });
  expect(costs).toEqual({ entry, total });
});
