import { StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';

interface Props {
  icon: Icon;
  text: string;
  /** The colour of icon and text. By default only the icon is coloured. */
  color?: string;
}

export function IconLine({ icon: Mark, text, color }: Props) {
  return (
    <View style={styles.line}>
      <Mark size={20} color={color ?? Colors.PRIMARY_COLOR} />
      <Text style={[styles.text, color !== undefined && { color }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
});
