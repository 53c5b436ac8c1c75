import type { ReactElement } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import type { PagerView } from '#/core/pager';
import { Button } from './Button';
import { EmptyList } from './EmptyList';
import { Loader } from './Loader';

interface Props<Row> {
  rows: Row[];
  pager: PagerView;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** By default the row's `id`. */
  keyOf?: (row: Row) => string | number;
  /** Shown when there are no rows, also after a failed first page. */
  empty: string;
  header?: ReactElement;
  columns?: number;
}

const idOf = (row: unknown) => (row as { id: string | number }).id;

/** The one list that grows page by page. */
export function PagedList<Row>({ rows, pager, renderRow, keyOf = idOf, empty, header, columns }: Props<Row>) {
  const { status, refresh, more } = pager;
  const isLoading = status === 'loading';
  return (
    <FlatList
      style={styles.list}
      data={isLoading ? [] : rows}
      numColumns={columns}
      keyExtractor={row => String(keyOf(row))}
      renderItem={({ item, index }) => renderRow(item, index)}
      onEndReached={status === 'ready' ? more : undefined}
      onEndReachedThreshold={0.6}
      refreshControl={<RefreshControl refreshing={status === 'refreshing'} onRefresh={refresh} />}
      ListHeaderComponent={header}
      ListEmptyComponent={isLoading ? <Loader /> : <EmptyList text={empty} />}
      ListFooterComponent={
        <View style={styles.footer}>
          {status === 'more' && <Loader />}
          {status === 'moreFailed' && <Button label="TRY AGAIN" kind="outline" onPress={more} />}
          {status === 'failed' && <Button label="TRY AGAIN" kind="outline" onPress={refresh} />}
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, minHeight: 0 },
  footer: { alignItems: 'center', padding: 16 },
});
