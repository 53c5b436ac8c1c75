import { useLayoutEffect, useRef } from 'react';
import { type CellRendererProps, View } from 'react-native';

/** List element -> how many rows it holds. */
const counts = new WeakMap<Element, number>();

/**
 * The parent of the rows has the role "list" as long as it holds any. The role is set on the DOM element, because as
 * a prop it would change the tag, and React would mount the whole list again.
 */
function changeRowCount(list: Element, change: number): void {
  const count = (counts.get(list) ?? 0) + change;
  counts.set(list, count);
  if (count) list.setAttribute('role', 'list');
  else list.removeAttribute('role');
}

const listOf = (element: Element) => element.closest('[role=list]');

/** Marks a row as a list item. Many rows contain a list item with its own name: that one is used then. */
function makeItem(row: Element, place: number): void {
  const own = row.querySelector('[role=listitem]');
  const item = own && listOf(own) === listOf(row) ? own : row;
  item.setAttribute('role', 'listitem');
  // Only some rows are rendered, so their position must be given. The total is unknown: -1.
  item.setAttribute('aria-posinset', String(place + 1));
  item.setAttribute('aria-setsize', '-1');
}

interface Props extends CellRendererProps<unknown> {
  /** In a grid each cell is an item, not the row. */
  isGrid?: boolean;
}

function Row({ index, isGrid = false, ...props }: Props) {
  const held = useRef<View>(null);
  useLayoutEffect(() => {
    const list = (held.current as unknown as Element).parentElement;
    if (!list) return;
    changeRowCount(list, 1);
    return () => changeRowCount(list, -1);
  }, []);
  useLayoutEffect(() => {
    const row = held.current as unknown as Element;
    const items = isGrid ? [...(row.firstElementChild?.children ?? [])] : [row];
    for (const [place, item] of items.entries()) makeItem(item, index * items.length + place);
  }, [index, isGrid]);
  return <View ref={held} {...props} />;
}

const GridRow = (props: CellRendererProps<unknown>) => <Row isGrid {...props} />;

export const itemRoles = <_Row,>(isGrid: boolean) => ({ CellRendererComponent: isGrid ? GridRow : Row });
