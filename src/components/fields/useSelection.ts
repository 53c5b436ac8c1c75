import { useLatest } from '#/core/useLatest';

/**
 * Changes a selection that the caller holds. Each change builds on the newest selection, even before the caller has
 * rendered it: otherwise the second of two quick taps would undo the first.
 */
export function useSelection<Item>(selected: Item[], onChange: (selected: Item[]) => void) {
  const newestRef = useLatest(selected);
  return (change: (selected: Item[]) => Item[]) => {
    newestRef.current = change(newestRef.current);
    onChange(newestRef.current);
  };
}

/** Removes the record with the same `id`, or adds the record at the end. */
export const toggled =
  <Item extends { id: unknown }>(item: Item) =>
  (selected: Item[]): Item[] =>
    selected.some(({ id }) => id === item.id)
      ? selected.filter(({ id }) => id !== item.id)
      : [...selected, item];
