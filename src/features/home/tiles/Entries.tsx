import { ScrollView, StyleSheet, View } from 'react-native';
import { useFrame } from '#/components/layout/useFrame';
import { EmptyPage } from '#/components/lists/EmptyList';
import { ListRow } from '#/components/lists/ListRow';
import { Picture } from '#/components/media/Picture';
import { Tile } from '#/components/Tile';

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

/** The entries of a page, as a grid or as a list. */
export function Entries<Row extends Entry>({ layout, entries, columns, onPress }: Props<Row>) {
  const { width } = useFrame();
  const room = width - 2 * PADDING;
  // Rounded down, because tiles with fractional widths may not fit into the row.
  const tileWidth = Math.floor(room / Math.min(columns, Math.floor(room / NARROWEST)));
  const isGrid = layout === 'grid';
  if (!entries.length) return <EmptyPage text="No page found" />;
  return (
    <ScrollView contentContainerStyle={[styles.content, isGrid && styles.grid]}>
      {entries.map(entry =>
        isGrid ? (
          <Tile key={entry.id} item={entry} width={tileWidth} diameter={48} onPress={() => onPress(entry)} />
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
    <ListRow
      title={name}
      start={
        <View style={[styles.frame, background ? { backgroundColor: background } : null]}>
          <Picture source={image_url} style={background ? styles.icon : styles.picture} />
        </View>
      }
      onPress={onPress}
    />
  );
}

const PADDING = 12;
/** Minimum width of a tile: in a narrower one, a word like "Restaurants" would break. */
const NARROWEST = 72;

const styles = StyleSheet.create({
  content: { paddingVertical: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6, paddingHorizontal: PADDING },
  frame: { width: 50, height: 50, borderRadius: 5, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 50, height: 50, borderRadius: 5 },
  icon: { width: 28, height: 28, backgroundColor: 'transparent' },
});
