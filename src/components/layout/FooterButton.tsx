import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/appContext';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { useKeyboardShown } from './useKeyboardShown';

interface Props {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** What a press does while it is disabled: it shows what is missing. */
  onMissing?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The bar across the bottom that leads on. It makes room while the user types. */
export function FooterButton({ label, onPress, disabled = false, onMissing, style }: Props) {
  const { business } = useApp();
  const { bottom } = useSafeAreaInsets();
  const isTyping = useKeyboardShown();
  if (isTyping) return null;
  return (
    <Touchable
      aria-label={label}
      disabled={disabled && !onMissing}
      onPress={disabled ? onMissing : onPress}
      style={[
        styles.bar,
        { paddingBottom: 12 + bottom, backgroundColor: disabled ? Colors.GROUND : business.color_main_hex },
        style,
      ]}
    >
      <Text style={[styles.label, disabled && styles.disabled]}>{label}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 56, alignItems: 'center', justifyContent: 'center', padding: 12 },
  label: { ...CommonStyles.heeboMedium, fontSize: 16, textAlign: 'center', color: Colors.WHITE },
  disabled: { color: Colors.GREY_2 },
});
