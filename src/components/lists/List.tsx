import { memo, type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { FlatList, type FlatListProps } from 'react-native';
import { itemRoles } from './itemRoles';

export type RowKey = string | number;

export type ListRef<Row> = FlatList<Row>;

export const idOf = (row: unknown) => (row as { id: RowKey }).id;

type RenderRow<Row> = (row: Row, index: number) => ReactNode;

interface Props<Row> extends Omit<FlatListProps<Row>, 'renderItem' | 'keyExtractor'> {
  renderRow: RenderRow<Row>;
  /** By default the row's `id`. Rows that have none are told apart by their place. */
  keyOf?: (row: Row) => RowKey;
  /** Runs for each row that is drawn, and what it returns once that row goes. */
  onDrawn?: OnDrawn;
  /** What narrows the rows, as a search: with another one the list shows from its beginning. */
  view?: string;
  ref?: Ref<ListRef<Row>>;
}

type OnDrawn = () => () => void;

/** A list that draws only what is near the window, and each row again only when the list itself changes. */
export function List<Row>({
  renderRow,
  keyOf = idOf,
  onDrawn,
  keyboardShouldPersistTaps = 'handled',
  view,
  ref,
  ...props
}: Props<Row>) {
  const list = useRef<ListRef<Row>>(null);
  useImperativeHandle(ref, () => list.current as ListRef<Row>, []);
  const shown = useRef(view);
  useLayoutEffect(() => {
    if (shown.current !== view) list.current?.scrollToOffset({ offset: 0, animated: false });
    shown.current = view;
  }, [view]);
  return (
    <FlatList
      ref={list}
      // Three screens of rows on either side: more of them cost frames, fewer show gaps.
      windowSize={7}
      keyboardShouldPersistTaps={keyboardShouldPersistTaps}
      // What scrolls above the rows is no item, and nothing else may stand in a list.
      {...(!props.ListHeaderComponent && itemRoles<Row>((props.numColumns ?? 1) > 1))}
      {...props}
      keyExtractor={(row, index) => String(keyOf(row) ?? `place ${index}`)}
      renderItem={({ item, index }) => (
        <Cell row={item} index={index} renderRow={renderRow as RenderRow<unknown>} onDrawn={onDrawn} />
      )}
    />
  );
}

interface CellProps {
  row: unknown;
  index: number;
  renderRow: RenderRow<unknown>;
  onDrawn?: OnDrawn;
}

/** React Native renders all rows again whenever scrolling brings new ones: unchanged ones stop here. */
const Cell = memo(function Cell({ row, index, renderRow, onDrawn }: CellProps) {
  useLayoutEffect(() => onDrawn?.(), [onDrawn]);
  return renderRow(row, index);
});
