import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { EmptyList } from '#/components/EmptyList';
import { Picture } from '#/components/Picture';
import { Text } from '#/components/Text';
import { Tile } from '#/components/Tile';
import { Colors } from '#/components/theme';

interface Entry {
  id: number;
  name: string;
  image_url?: string | null;
  background?: string | null;
}

interface Props<Row> {
  layout: 'grid' | 'list';
  entries: Row[];
  columns: number;
  onPress: (entry: Row) => void;
}

/** What a page of the platform leads to, as the page wants it shown. */
export function Entries<Row extends Entry>({ layout, entries, columns, onPress }: Props<Row>) {
  const { width } = useWindowDimensions();
  const isGrid = layout === 'grid';
  if (!entries.length) return <EmptyList text="No page found" />;
  return (
    <ScrollView contentContainerStyle={[styles.content, isGrid && styles.grid]}>
      {entries.map(entry =>
        isGrid ? (
          <Tile
            key={entry.id}
            item={entry}
            width={(width - 2 * PADDING) / columns}
            diameter={48}
            onPress={() => onPress(entry)}
          />
        ) : (
          <EntryRow key={entry.id} entry={entry} onPress={() => onPress(entry)} />
        ),
      )}
    </ScrollView>
  );
}

function EntryRow({ entry, onPress }: { entry: Entry; onPress: () => void }) {
  const { name, image_url, background } = entry;
  return (
    <Pressable
      role="button"
      aria-label={name}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.frame, background ? { backgroundColor: background } : null]}>
        <Picture source={image_url} style={background ? styles.icon : styles.picture} />
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
    </Pressable>
  );
}

const PADDING = 12;

const styles = StyleSheet.create({
  content: { paddingVertical: 20, paddingHorizontal: PADDING },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  row: { minHeight: 66, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', gap: 16 },
  pressed: { backgroundColor: Colors.GREY_1 },
  frame: { width: 50, height: 50, borderRadius: 5, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 50, height: 50, borderRadius: 5 },
  icon: { width: 28, height: 28, backgroundColor: 'transparent' },
  name: { flex: 1, fontSize: 16 },
});
