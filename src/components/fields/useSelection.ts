import { useLatest } from '#/core/useLatest';

/**
 * Changes a selection that the caller holds. Quick taps add up: each works on the newest selection,
 * even before that has come back from the caller.
 */
export function useSelection<Item>(selected: Item[], onChange: (selected: Item[]) => void) {
  const newestRef = useLatest(selected);
  return (change: (selected: Item[]) => Item[]) => {
    newestRef.current = change(newestRef.current);
    onChange(newestRef.current);
  };
}

/** Takes a record out, matched by `id`, or adds it at the end. */
export const toggled =
  <Item extends { id: unknown }>(item: Item) =>
  (selected: Item[]): Item[] =>
    selected.some(({ id }) => id === item.id)
      ? selected.filter(({ id }) => id !== item.id)
      : [...selected, item];
