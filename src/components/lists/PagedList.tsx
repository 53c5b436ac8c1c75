import { type ReactElement, type ReactNode, type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PagerView } from '#/core/pager';
import { useFloatingHeader } from '../layout/CollapsingHeader';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';
import { EmptyList } from './EmptyList';
import { idOf, List, type ListRef, type RowKey } from './List';
import { RefreshControl } from './RefreshControl';
import { usePastEmptyPages } from './usePastEmptyPages';

interface Props<Row> {
  pager: Pick<PagerView<Row>, 'rows' | 'status' | 'filter' | 'refresh' | 'more' | 'view'>;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** By default the row's `id`. Of rows with the same one only the first shows. */
  keyOf?: (row: Row) => RowKey;
  /** Shown when there are no rows. */
  empty: string;
  /** Scrolls with the rows, and begins anew with them. What the user filters by stands above the list. */
  header?: ReactElement;
  /** A grid: each row gets the same part of the width. */
  columns?: number;
  horizontal?: boolean;
  /** The first row stands at the bottom, and older ones follow upwards. */
  inverted?: boolean;
  /** False where the list reads itself anew whenever it is shown: pulling it down then asks for nothing. */
  canRefresh?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  /** Stays above the lower rows. For the keyboard it comes first: nobody gets past rows that never end. */
  button?: ReactNode;
  /** Stands where the first rows are about to appear, in place of the wheel. */
  waiting?: ReactElement;
  /** To scroll it. */
  ref?: Ref<ListRef<Row>>;
}

/** When rows were added meanwhile, the next page begins with some that the last one had. */
function withoutRepeated<Row>(rows: Row[], keyOf: (row: Row) => RowKey): Row[] {
  const seen = new Set<RowKey>();
  return rows.filter(row => {
    const key = keyOf(row);
    return key === undefined || key === null || seen.size < seen.add(key).size;
  });
}

/** In heights of the list: the next page is asked for when no more than this is left below the window. */
const AHEAD = 0.5;

interface Heights {
  list: number;
  rows: number;
}

/** A list draws its rows bit by bit: only once all are there is its height the whole one. */
function createMeasure() {
  const heights: Heights = { list: 0, rows: 0 };
  let drawn = 0;
  return {
    countRow() {
      drawn += 1;
      return () => {
        drawn -= 1;
      };
    },
    /** Takes what has been measured. True where the end is near wherever the user scrolls to. */
    isShort(measured: Partial<Heights>, count: number): boolean {
      Object.assign(heights, measured);
      return drawn > 0 && drawn >= count && heights.rows <= heights.list * (1 + AHEAD);
    },
  };
}

/** The one list that grows page by page. */
export function PagedList<Row>({
  pager,
  renderRow,
  keyOf = idOf,
  empty,
  header,
  columns = 1,
  horizontal = false,
  inverted = false,
  canRefresh = true,
  contentStyle,
  button,
  waiting,
  ref,
}: Props<Row>) {
  const { status, rows, filter, view, refresh, more } = pager;
  const data = withoutRepeated(rows, keyOf);
  const isAtEnd = status === 'ready' || status === 'refreshing' || status === 'reloading';
  usePastEmptyPages(status, data.length, more);
  const width = `${100 / columns}%` as const;

  const [measure] = useState(createMeasure);
  /** Nobody can scroll to the end of a list that ends above its lower edge: its next page comes by itself. */
  const fill = (measured: Partial<Heights>) => {
    const isShort = measure.isShort(measured, data.length);
    if (isShort && isAtEnd && !horizontal) more();
  };

  const placeholder = waiting ?? <Loader />;
  const isBelowItems = data.length > 0 && !header;
  const floating = useFloatingHeader(!horizontal, filter);
  const list = (
    <List
      ref={ref}
      // A list tells its end once for each height: one with another filter may be just as high.
      key={String(filter)}
      view={view}
      onLayout={({ nativeEvent }) => fill({ list: nativeEvent.layout.height })}
      onDrawn={measure.countRow}
      onContentSizeChange={(_width, rows) => fill({ rows })}
      style={horizontal ? styles.row : styles.list}
      contentContainerStyle={[{ paddingTop: floating.height }, Boolean(button) && styles.clear, contentStyle]}
      renderScrollComponent={floating.renderScrollComponent}
      scrollEventThrottle={16}
      horizontal={horizontal}
      inverted={inverted}
      data={data}
      numColumns={columns}
      keyOf={keyOf}
      renderRow={
        columns > 1 ? (row, index) => <View style={{ width }}>{renderRow(row, index)}</View> : renderRow
      }
      onEndReached={isAtEnd ? more : undefined}
      onEndReachedThreshold={AHEAD}
      refreshControl={
        horizontal || inverted || !canRefresh ? undefined : (
          <RefreshControl
            refreshing={status === 'refreshing'}
            onRefresh={refresh}
            progressViewOffset={floating.height}
          />
        )
      }
      ListHeaderComponent={header}
      ListEmptyComponent={
        // The list turns around what it is given, by its style.
        isAtEnd ? (
          <View>
            <EmptyList text={empty} />
          </View>
        ) : undefined
      }
      ListFooterComponent={
        <View aria-hidden={isBelowItems && status === 'more'} style={styles.footer}>
          {status === 'loading' && placeholder}
          {status === 'more' && (data.length ? <Loader /> : placeholder)}
          {status === 'failed' && <TryAgain onPress={refresh} />}
          {status === 'moreFailed' && (
            <View role={isBelowItems ? 'listitem' : undefined}>
              <TryAgain onPress={more} />
            </View>
          )}
        </View>
      }
    />
  );
  return (
    <>
      {button && <View style={styles.above}>{button}</View>}
      {list}
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  row: { flexGrow: 0 },
  above: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  // The last row can be scrolled clear of the button.
  clear: { paddingBottom: 80 },
  footer: { minWidth: 32, minHeight: 32, justifyContent: 'center' },
});
