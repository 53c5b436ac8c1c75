import type { PrescriptionItem } from './records';

type Lines = PrescriptionItem[];

const isSame = (one: PrescriptionItem) => (other: PrescriptionItem) =>
  JSON.stringify(one) === JSON.stringify(other);
const countOf = (lines: Lines, line: PrescriptionItem) => lines.filter(isSame(line)).length;

/** The newest lines and one more than were known, unless an earlier try has added it already. */
export const withLine = (newest: Lines, known: Lines, line: PrescriptionItem): Lines =>
  countOf(newest, line) > countOf(known, line) ? newest : [...newest, line];

/** The newest lines and one less than were known, unless it is gone already. */
export function withoutLine(newest: Lines, known: Lines, line: PrescriptionItem): Lines {
  const place = countOf(newest, line) < countOf(known, line) ? -1 : newest.findIndex(isSame(line));
  return newest.filter((_, other) => other !== place);
}
