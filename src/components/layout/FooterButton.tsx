import { createContext, use } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/user/appContext';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { useKeyboardShown } from './useKeyboardShown';

/** True while it takes long to save the form: its button then shows a spinner, and its changes can't be undone. */
export const SavingContext = createContext(false);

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
  const isSaving = use(SavingContext);
  if (isTyping) return null;
  const color = disabled ? Colors.GREY_2 : Colors.WHITE;
  return (
    <Touchable
      aria-label={label}
      aria-busy={isSaving}
      disabled={isSaving || (disabled && !onDisabledPress)}
      onPress={disabled ? onDisabledPress : onPress}
      style={[
        styles.bar,
        { paddingBottom: 12 + bottom, backgroundColor: disabled ? Colors.GROUND : business.color_main_hex },
        style,
      ]}
    >
      <Text style={[styles.label, { color }, isSaving && styles.hidden]}>{label}</Text>
      {isSaving && <ActivityIndicator color={color} style={[StyleSheet.absoluteFill, { bottom }]} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 56, alignItems: 'center', justifyContent: 'center', padding: 12 },
  label: { ...CommonStyles.heeboMedium, fontSize: 16, textAlign: 'center' },
  hidden: { opacity: 0 },
});
