import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Tile, useTileSize } from '#/components/Tile';
import { Colors, CommonStyles } from '#/components/theme';
import type { NavigationItem } from '../records';

interface Props {
  tiles: NavigationItem[];
  /** Scrolls with the tiles, above their first row. Hidden if there are no tiles. */
  header?: ReactNode;
  onPress: (tile: NavigationItem) => void;
}

export function TileGrid({ tiles, header, onPress }: Props) {
  const size = useTileSize();
  return (
    <ScrollView
      // Starts at the top after a switch to another home. The tile for switching may be at the bottom, so the
      // user may have scrolled down.
      key={tiles.map(({ id }) => id).join()}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
    >
      {tiles.length > 0 && header}
      <View style={styles.tiles}>
        {tiles.map(tile => (
          <Tile
            key={tile.id}
            item={tile}
            {...size}
            badge={<Tag text={String(tile.tag ?? '').trim()} />}
            onPress={() => onPress(tile)}
          />
        ))}
      </View>
    </ScrollView>
  );
}

/** A number shows as a badge at the top of the circle, any other text as a label at its bottom. */
function Tag({ text }: { text: string }) {
  if (!text) return null;
  return (
    <View style={[styles.tag, Number.isNaN(Number(text)) ? styles.label : styles.count]}>
      <Text numberOfLines={1} style={styles.tagText}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 4, paddingBottom: 24 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', alignSelf: 'center', width: `${400 / 4.3}%` },
  tag: {
    position: 'absolute',
    minWidth: 20,
    maxWidth: '110%',
    paddingHorizontal: 6,
    borderRadius: 10,
    alignItems: 'center',
    backgroundColor: Colors.ERROR,
  },
  count: { top: -2, right: -4 },
  label: { bottom: -4 },
  tagText: { ...CommonStyles.heeboBold, fontSize: 11, lineHeight: 20, color: Colors.WHITE },
});
