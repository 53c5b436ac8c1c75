import { StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  icon: Icon;
  caption: string;
  color: string;
  /** The number of games to play. */
  count?: number;
  /** Undefined if there is nothing to play: then only the caption shows. */
  onPress?: () => void;
}

export function GameButton({ icon: Picture, caption, color, count, onPress }: Props) {
  const name = caption.replace('\n', ' ');
  const text = <Text style={styles.caption}>{caption}</Text>;
  if (!onPress) return <View style={styles.block}>{text}</View>;
  return (
    <Touchable
      aria-label={count === undefined ? name : `${name}, ${count}`}
      onPress={onPress}
      style={styles.block}
    >
      <View style={[styles.circle, { backgroundColor: color }]}>
        <Picture size={56} color={Colors.WHITE} />
        {count !== undefined && (
          <View style={styles.badge}>
            <Text style={styles.count}>{count}</Text>
          </View>
        )}
      </View>
      {text}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  block: { width: 112, alignItems: 'center', gap: 8 },
  circle: { width: 104, height: 104, borderRadius: 52, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    minWidth: 30,
    height: 30,
    paddingHorizontal: 6,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.ERROR,
  },
  count: { ...CommonStyles.heeboBold, fontSize: 14, lineHeight: 18, color: Colors.WHITE },
  caption: { ...CommonStyles.heeboMedium, fontSize: 16, lineHeight: 21, textAlign: 'center' },
});
