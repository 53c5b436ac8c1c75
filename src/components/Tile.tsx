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
  /** In place of the picture. */
  icon?: Icon;
  width: DimensionValue;
  /** Of the circle. */
  diameter: number;
  /** Lies on the circle. */
  badge?: ReactNode;
  /** For screen readers, where the name isn't all there is to say. */
  label?: string;
  onPress: () => void;
}

/** Four tiles fill the width of a phone, but for a rest: four that fill it exactly may be a hair too wide. */
export function useTileSize(): { width: number; diameter: number } {
  const { width } = useFrame();
  return { width: Math.floor(width / 4.3), diameter: width / 5.6 };
}

/** A round picture with its name below, wherever the platform lets the user choose among such. */
export function Tile({ item, icon: Drawing, width, diameter, badge, label, onPress }: Props) {
  const { name, image_url, background } = item;
  const circle = {
    width: diameter,
    height: diameter,
    borderRadius: diameter / 2,
    backgroundColor: background || undefined,
  };
  // On a colour the picture is an icon with room around it.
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
