import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Text } from './Text';
import { Colors, CommonStyles } from './theme';

interface Props {
  label: string;
  onPress: () => void;
  /** "filled" black, "outline" white with a black border, "primary" in the main colour, "accent" yellow, "plain" only text. */
  kind?: 'filled' | 'outline' | 'primary' | 'accent' | 'plain';
  disabled?: boolean;
  /** Shows that its work is under way; it keeps its size, but takes no presses. */
  busy?: boolean;
  /** After the label. */
  icon?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The pill-shaped button. */
export function Button({
  label,
  onPress,
  kind = 'filled',
  disabled = false,
  busy = false,
  icon,
  style,
}: Props) {
  const color = kind === 'filled' || kind === 'primary' ? Colors.WHITE : Colors.BLACK;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.pill,
        styles[kind],
        pressed && styles.pressed,
        disabled && styles.disabled,
        style,
      ]}
    >
      <Text numberOfLines={1} style={[styles.label, { color }, busy && styles.hidden]}>
        {label}
      </Text>
      {icon}
      {busy && <ActivityIndicator color={color} style={StyleSheet.absoluteFill} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 100,
    borderWidth: 1.5,
    borderColor: 'transparent',
    flexDirection: 'row',
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  filled: { backgroundColor: Colors.BLACK },
  outline: { backgroundColor: Colors.WHITE, borderColor: Colors.BLACK },
  primary: { backgroundColor: Colors.PRIMARY_COLOR },
  accent: { backgroundColor: Colors.ACCENT },
  plain: {},
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.4 },
  label: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15 },
  hidden: { opacity: 0 },
});
