import type { PickerBusiness } from '../records';

const isIn =
  (list: PickerBusiness[]) =>
  ({ id }: PickerBusiness) =>
    list.some(other => other.id === id);

export const areAllChosen = (listed: PickerBusiness[], chosen: PickerBusiness[]): boolean =>
  listed.length > 0 && listed.every(isIn(chosen));

/** Chooses all listed businesses. If they are all chosen, it removes them from the choice. */
export const toggleAll = (listed: PickerBusiness[], chosen: PickerBusiness[]): PickerBusiness[] =>
  areAllChosen(listed, chosen)
    ? chosen.filter(business => !isIn(listed)(business))
    : [...chosen, ...listed.filter(business => !isIn(chosen)(business))];

/**
 * `isWhole` is false while the list has more pages. During a search, pass an empty `listed`, so that "All"
 * never means only the results.
 */
export function summaryOf(listed: PickerBusiness[], chosen: PickerBusiness[], isWhole = true): string {
  if (!chosen.length) return 'None selected';
  if (areAllChosen(listed, chosen) && listed.length === chosen.length)
    return `${isWhole ? 'All' : chosen.length} businesses selected`;
  return chosen.map(({ name }) => name).join(', ');
}
