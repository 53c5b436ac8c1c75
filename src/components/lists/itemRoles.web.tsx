import { useLayoutEffect, useRef } from 'react';
import { type CellRendererProps, View } from 'react-native';

/** By what they stand in: how many rows there are. */
const counts = new WeakMap<Element, number>();

/**
 * What holds the rows is a list as long as it has any. As a property the role would change the element, and the list
 * would begin anew.
 */
function enlist(list: Element, change: number): void {
  const count = (counts.get(list) ?? 0) + change;
  counts.set(list, count);
  if (count) list.setAttribute('role', 'list');
  else list.removeAttribute('role');
}

const listOf = (element: Element) => element.closest('[role=list]');

/** Many rows are an item already, with a name of their own: the others become one. */
function makeItem(row: Element, place: number): void {
  const own = row.querySelector('[role=listitem]');
  const item = own && listOf(own) === listOf(row) ? own : row;
  item.setAttribute('role', 'listitem');
  // Only some of the rows are drawn, and nobody knows how many there will be.
  item.setAttribute('aria-posinset', String(place + 1));
  item.setAttribute('aria-setsize', '-1');
}

interface Props extends CellRendererProps<unknown> {
  /** Each of its cells is an item. */
  isGrid?: boolean;
}

function Row({ index, isGrid = false, ...props }: Props) {
  const held = useRef<View>(null);
  useLayoutEffect(() => {
    const list = (held.current as unknown as Element).parentElement;
    if (!list) return;
    enlist(list, 1);
    return () => enlist(list, -1);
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
