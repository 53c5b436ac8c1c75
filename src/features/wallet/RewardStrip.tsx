import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { colorOf } from '#/core/platform/read';
import type { ExclusiveReward } from './records';

interface Props {
  reward?: ExclusiveReward | null;
  style?: StyleProp<ViewStyle>;
}

/** Describes an extra reward. The platform chooses the colours. */
export function RewardStrip({ reward, style }: Props) {
  if (!reward) return null;
  const { hex_color_background, hex_color_name, description, image_name } = reward;
  return (
    <View style={[styles.strip, { backgroundColor: colorOf(hex_color_background) }, style]}>
      <View style={styles.pill}>
        <Picture
          source={image_name}
          transformation="w_auto"
          subject="business"
          fit="contain"
          style={styles.picture}
        />
      </View>
      <Text numberOfLines={2} style={[styles.text, { color: colorOf(hex_color_name) }]}>
        {description}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, padding: 8 },
  pill: { paddingHorizontal: 12, paddingVertical: 3, borderRadius: 16, backgroundColor: Colors.WHITE },
  picture: { width: 40, height: 26, backgroundColor: 'transparent' },
  text: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 13, lineHeight: 17 },
});
