import { expect, test } from 'vitest';
import { percentOf, stateOf } from './progress';

test.each([
  [0, 500, 0],
  [2, 3, 66.67],
  [900, 500, 100],
  [-10, 500, 0],
  [0, 0, 0],
  [5, 0, 100],
])('%d spent of %d is %d per cent', (spent, goal, percent) => {
  expect(percentOf({ spent, goal })).toBeCloseTo(percent, 2);
});

test.each([
  ['completed', { order: 1, completed: true, current: false }, { isLocked: false, hasProgress: true }],
  ['reached', { order: 2, completed: false, current: false }, { isLocked: false, hasProgress: true }],
  ['yet to come', { order: 3, completed: false, current: false }, { isLocked: true, hasProgress: false }],
])('whether a level that is %s is locked, and shows its progress', (_, level, state) => {
  expect(stateOf(level, { current_level_order: 2 })).toEqual(state);
});
