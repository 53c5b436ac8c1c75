import { expect, test } from 'vitest';
import { levelProgress } from './levelProgress';

test.each([
  [50, 200, 25],
  [300, 200, 100],
  [-5, 200, 0],
  [50, 0, 0],
])('%d of %d is %d%%', (spent, goal, progress) => {
  expect(levelProgress(spent, goal)).toBe(progress);
});
