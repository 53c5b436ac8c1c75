import type { PickerBusiness } from '../records';

const isIn =
  (list: PickerBusiness[]) =>
  ({ id }: PickerBusiness) =>
    list.some(other => other.id === id);

/** Whether nothing that is listed is missing from the choice. */
export const areAllChosen = (listed: PickerBusiness[], chosen: PickerBusiness[]): boolean =>
  listed.length > 0 && listed.every(isIn(chosen));

/** Adds what is missing; where nothing is, takes all that is listed out. */
export const toggleAll = (listed: PickerBusiness[], chosen: PickerBusiness[]): PickerBusiness[] =>
  areAllChosen(listed, chosen)
    ? chosen.filter(business => !isIn(listed)(business))
    : [...chosen, ...listed.filter(business => !isIn(chosen)(business))];

/** `listed` are all there are, unless the list isn't `isWhole`; none of them counts while the user searches. */
export function summaryOf(listed: PickerBusiness[], chosen: PickerBusiness[], isWhole = true): string {
  if (!chosen.length) return 'None selected';
  if (areAllChosen(listed, chosen) && listed.length === chosen.length)
    return `${isWhole ? 'All' : chosen.length} businesses selected`;
  return chosen.map(({ name }) => name).join(', ');
}
