import type { PrescriptionItem } from './records';

type Lines = PrescriptionItem[];

const isSame = (one: PrescriptionItem) => (other: PrescriptionItem) =>
  JSON.stringify(one) === JSON.stringify(other);
const countOf = (lines: Lines, line: PrescriptionItem) => lines.filter(isSame(line)).length;

/**
 * Adds a line to the newest prescription. `known` is the prescription on the screen: if the newest one contains
 * the line more often, an earlier try has already added it.
 */
export const withLine = (newest: Lines, known: Lines, line: PrescriptionItem): Lines =>
  countOf(newest, line) > countOf(known, line) ? newest : [...newest, line];

/** Removes one such line from the newest prescription, unless an earlier try has already removed it. */
export function withoutLine(newest: Lines, known: Lines, line: PrescriptionItem): Lines {
  const place = countOf(newest, line) < countOf(known, line) ? -1 : newest.findIndex(isSame(line));
  return newest.filter((_, other) => other !== place);
}
