import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/user/appContext';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { useKeyboardShown } from './useKeyboardShown';

interface Props {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Called for a press while the button is disabled, to show the user what is missing. */
  onDisabledPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The wide button at the bottom that leads to the next step. Hidden while the on-screen keyboard is open. */
export function FooterButton({ label, onPress, disabled = false, onDisabledPress, style }: Props) {
  const { business } = useApp();
  const { bottom } = useSafeAreaInsets();
  const isTyping = useKeyboardShown();
  if (isTyping) return null;
  return (
    <Touchable
      aria-label={label}
      disabled={disabled && !onDisabledPress}
      onPress={disabled ? onDisabledPress : onPress}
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
