import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ERROR_MESSAGE } from '#/core/notices/notify';
import { Button } from '../Button';
import { Text } from '../Text';

interface Props {
  /** What went wrong. */
  text?: string;
  /** Absent when another try wouldn't help. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Shown in place of content that couldn't be loaded. */
export function TryAgain({ text = ERROR_MESSAGE, onPress, style }: Props) {
  return (
    <View role="alert" aria-live="polite" style={[styles.notice, style]}>
      <Text style={styles.text}>{text}</Text>
      {onPress && <Button label="TRY AGAIN" kind="outline" onPress={onPress} />}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: 16, padding: 16 },
  text: { fontSize: 15, textAlign: 'center' },
});
