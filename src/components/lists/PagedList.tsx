import { type ReactElement, type ReactNode, type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PagerView } from '#/core/data/pager';
import { useFloatingHeader } from '../layout/CollapsingHeader';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';
import { EmptyList, EmptyPage } from './EmptyList';
import { idOf, List, type ListRef, type RowKey } from './List';
import { RefreshControl } from './RefreshControl';
import { usePastEmptyPages } from './usePastEmptyPages';

interface Props<Row> {
  pager: Pick<PagerView<Row>, 'rows' | 'status' | 'filter' | 'refresh' | 'more' | 'view'>;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** By default the row's `id`. Of several rows with the same key only the first shows. */
  keyOf?: (row: Row) => RowKey;
  /** Shown with an icon when there are no rows. If it is empty, the list stays blank. */
  empty: string;
  /** Scrolls with the rows. Mounts again with each filter, so the controls of the filter belong above the list. */
  header?: ReactElement;
  /** For a grid: the number of equally wide columns. */
  columns?: number;
  horizontal?: boolean;
  /** The first row stands at the bottom, and older ones follow upwards. */
  inverted?: boolean;
  /** False turns off pull-to-refresh, for a list that reloads by itself whenever it is shown. */
  canRefresh?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  /** Floats above the rows. The Tab key reaches this button first, as it never gets past an endless list. */
  button?: ReactNode;
  /** Shown instead of the spinner while the first rows load. */
  waiting?: ReactElement;
  /** For scrolling the list. */
  ref?: Ref<ListRef<Row>>;
}

/** If rows were added on the platform meanwhile, the next page repeats some rows of the last one. */
function withoutRepeated<Row>(rows: Row[], keyOf: (row: Row) => RowKey): Row[] {
  const seen = new Set<RowKey>();
  return rows.filter(row => {
    const key = keyOf(row);
    return key === undefined || key === null || seen.size < seen.add(key).size;
  });
}

/** The next page loads when no more than this share of the list's height is left below the window. */
const AHEAD = 0.5;

interface Heights {
  list: number;
  rows: number;
}

/** A list renders its rows in batches, so its height is only right once all rows are there. */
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
    /** Stores measured heights. Returns true if the rows are so short that their end is always near. */
    isEndNear(measured: Partial<Heights>, count: number): boolean {
      Object.assign(heights, measured);
      return drawn > 0 && drawn >= count && heights.rows <= heights.list * (1 + AHEAD);
    },
  };
}

/** The list for everything that loads page by page. */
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
  const isLoaded = status === 'ready' || status === 'refreshing' || status === 'reloading';
  usePastEmptyPages(status, data.length, more);
  const width = `${100 / columns}%` as const;

  const [measure] = useState(createMeasure);
  /** Loads the next page if the rows don't fill the list: without scrolling, `onEndReached` may not run. */
  const fill = (measured: Partial<Heights>) => {
    const isEndNear = measure.isEndNear(measured, data.length);
    if (isEndNear && isLoaded && !horizontal) more();
  };

  const placeholder = waiting ?? <Loader />;
  const hasListItems = data.length > 0 && !header;
  const floating = useFloatingHeader(!horizontal, filter);
  const list = (
    <List
      ref={ref}
      // A new list for each filter: `onEndReached` runs once per content height, which may stay the same.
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
      onEndReached={isLoaded ? more : undefined}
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
        // An inverted list flips this element by setting its `style`, which `EmptyPage` doesn't take.
        isLoaded && empty ? (
          <View>{horizontal ? <EmptyList text={empty} /> : <EmptyPage text={empty} />}</View>
        ) : undefined
      }
      ListFooterComponent={
        <View aria-hidden={hasListItems && status === 'more'} style={styles.footer}>
          {status === 'loading' && placeholder}
          {status === 'more' && (data.length ? <Loader /> : placeholder)}
          {status === 'failed' && <TryAgain onPress={refresh} />}
          {status === 'moreFailed' && (
            <View role={hasListItems ? 'listitem' : undefined}>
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
  // Lets the user scroll the last row above the floating button.
  clear: { paddingBottom: 80 },
  footer: { minWidth: 32, minHeight: 32, justifyContent: 'center' },
});
