import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Text } from './Text';
import { Colors, CommonStyles } from './theme';

interface Props {
  label: string;
  onPress: () => void;
  /** "filled" black, "outline" white with a black border, "primary" in the main colour, "accent" yellow, "plain" only text. */
  kind?: 'filled' | 'outline' | 'primary' | 'accent' | 'plain';
  disabled?: boolean;
  /** Keeps its place, but takes no presses. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The pill-shaped button. */
export function Button({ label, onPress, kind = 'filled', disabled = false, busy = false, style }: Props) {
  const isOff = disabled || busy;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={isOff}
      onPress={onPress}
      style={({ pressed }) => [
        styles.pill,
        styles[kind],
        pressed && styles.pressed,
        isOff && styles.disabled,
        style,
      ]}
    >
      <Text
        numberOfLines={1}
        style={[styles.label, kind !== 'filled' && kind !== 'primary' && styles.darkLabel]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 40,
    paddingHorizontal: 20,
    borderRadius: 100,
    borderWidth: 1.5,
    borderColor: 'transparent',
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
  label: { ...CommonStyles.heeboMedium, fontSize: 15, color: Colors.WHITE },
  darkLabel: { color: Colors.BLACK },
});
