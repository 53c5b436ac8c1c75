import { memo, type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { FlatList, type FlatListProps } from 'react-native';
import { itemRoles } from './itemRoles';

export type RowKey = string | number;

export type ListRef<Row> = FlatList<Row>;

export const idOf = (row: unknown) => (row as { id: RowKey }).id;

type RenderRow<Row> = (row: Row, index: number) => ReactNode;

interface Props<Row> extends Omit<FlatListProps<Row>, 'renderItem' | 'keyExtractor'> {
  renderRow: RenderRow<Row>;
  /** By default the row's `id`. Rows without a key are identified by their index. */
  keyOf?: (row: Row) => RowKey;
  /** Called for each row that mounts. The function that it returns is called when the row unmounts. */
  onDrawn?: OnDrawn;
  /** The filter behind the rows, for example a search text. When it changes, the list scrolls to its start. */
  view?: string;
  ref?: Ref<ListRef<Row>>;
}

type OnDrawn = () => () => void;

/** A list that renders only the rows near the window, and doesn't render them again while the user scrolls. */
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
      // Three screens of rows on either side: with more the list scrolls less smoothly, with fewer it shows gaps.
      windowSize={7}
      keyboardShouldPersistTaps={keyboardShouldPersistTaps}
      // For screen readers a list may hold only items. A header isn't one, so with a header the rows get no roles.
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

/** React Native renders all rows again whenever scrolling adds new ones. `memo` skips the unchanged ones. */
const Cell = memo(function Cell({ row, index, renderRow, onDrawn }: CellProps) {
  useLayoutEffect(() => onDrawn?.(), [onDrawn]);
  return renderRow(row, index);
});
