import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Button } from '#/components/Button';
import { Colors } from '#/components/theme';

interface Props {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Leads on from a step. */
export function NextButton({ title, onPress, disabled = false, style }: Props) {
  return (
    <Button
      label={title}
      onPress={onPress}
      disabled={disabled}
      kind={disabled ? 'outline' : 'filled'}
      icon={<ArrowRight size={18} color={disabled ? Colors.BLACK : Colors.WHITE} />}
      style={[styles.pill, disabled && styles.disabled, style]}
    />
  );
}

const styles = StyleSheet.create({
  pill: { minWidth: 200, alignSelf: 'center', gap: 12 },
  disabled: { backgroundColor: Colors.GREY_1, borderColor: 'transparent', opacity: 0.5 },
});
