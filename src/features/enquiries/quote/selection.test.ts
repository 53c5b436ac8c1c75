import { expect, test } from 'vitest';
import { summaryOf, toggleAll } from './selection';

const [a, b, c, d] = ['A', 'B', 'C', 'D'].map((name, id) => ({ id, name })) as [Row, Row, Row, Row];
type Row = { id: number; name: string };

test.each<[Row[], Row[], string, Row[]]>([
  [[a, b], [], 'None selected', [a, b]],
  [[a, b], [b], 'B', [b, a]],
  [[a, b], [b, a], 'All businesses selected', []],
  // The same number, but other businesses.
  [[a, b], [c, d], 'C, D', [c, d, a, b]],
  // A search has found one of the chosen businesses.
  [[a], [a, c], 'A, C', [c]],
  [[], [], 'None selected', []],
])('the summary and "Select all" with %o listed and %o chosen', (listed, chosen, summary, toggled) => {
  expect(summaryOf(listed, chosen)).toBe(summary);
  expect(toggleAll(listed, chosen)).toEqual(toggled);
});

test(`the summary isn't "All" while the list has more pages`, () => {
  expect(summaryOf([a, b], [a, b], false)).toBe('2 businesses selected');
  expect(summaryOf([a, b], [b], false)).toBe('B');
});
