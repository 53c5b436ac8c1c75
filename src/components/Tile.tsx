import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import type { Icon } from './IconButton';
import { useFrame } from './layout/useFrame';
import { Picture } from './media/Picture';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { Colors } from './theme';

interface Props {
  item: { name: string; image_url?: string | null; background?: string | null };
  /** Shown instead of the item's picture. */
  icon?: Icon;
  width: DimensionValue;
  /** The size of the round picture; `width` is that of the whole tile. */
  diameter: number;
  /** Drawn on top of the picture. */
  badge?: ReactNode;
  /** For screen readers, if the name alone isn't enough. */
  label?: string;
  onPress: () => void;
}

/** For four tiles in a row, with some room at the sides. Rounded down, so that the fourth always fits. */
export function useTileSize(): { width: number; diameter: number } {
  const { width } = useFrame();
  return { width: Math.floor(width / 4.3), diameter: width / 5.6 };
}

/** A round picture with its name below, for grids to choose from. */
export function Tile({ item, icon: Drawing, width, diameter, badge, label, onPress }: Props) {
  const { name, image_url, background } = item;
  const circle = {
    width: diameter,
    height: diameter,
    borderRadius: diameter / 2,
    backgroundColor: background || undefined,
  };
  // With a background colour the picture is an icon, which needs some room around it.
  const picture = background ? (
    <Picture
      source={image_url}
      fit="contain"
      style={[styles.icon, { width: diameter / 2, height: diameter / 2 }]}
    />
  ) : (
    <Picture source={image_url} round={diameter} />
  );
  return (
    <Touchable aria-label={label ?? name} onPress={onPress} style={[styles.tile, { width }]}>
      <View style={[styles.circle, circle]}>
        {Drawing ? <Drawing size={diameter / 2} color={Colors.WHITE} /> : picture}
        {badge}
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: 6, paddingBottom: 6 },
  circle: { alignItems: 'center', justifyContent: 'center' },
  icon: { backgroundColor: 'transparent' },
  name: { minHeight: 30, fontSize: 12, lineHeight: 15, textAlign: 'center', paddingHorizontal: 4 },
});
