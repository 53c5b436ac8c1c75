import { LinearGradient } from 'expo-linear-gradient';
import { use } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useApp } from '#/core/user/appContext';
import type { Icon } from './IconButton';
import { BarTextColorContext } from './layout/bar';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { Colors, CommonStyles } from './theme';

type Kind = 'filled' | 'outline' | 'primary' | 'accent' | 'plain';

export interface ButtonProps {
  label: string;
  /** For screen readers, where several buttons have the same label: "Pay Bakery am Markt". */
  'aria-label'?: string;
  onPress: () => void;
  /** "filled" black, "outline" white with a border, "primary" in the business colour, "accent" yellow, "plain" only text. */
  kind?: Kind;
  /** Replaces the colour of the kind: its background, the border of "outline" or the text of "plain". */
  color?: string;
  /** Drawn after the label. */
  icon?: Icon;
  /** For a button beside something more important. */
  small?: boolean;
  disabled?: boolean;
  /** Called for a press while the button is disabled, to show the user what is missing. */
  onDisabledPress?: () => void;
  /** Shows a spinner in place of the label. The button keeps its size, but can't be pressed. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The colour of the label, and the style of the background and border. */
function getColors(kind: Kind, mainColor: string, color?: string): [label: string, face?: ViewStyle] {
  switch (kind) {
    case 'outline':
      return [Colors.BLACK, { backgroundColor: Colors.WHITE, borderColor: color ?? Colors.BLACK }];
    case 'accent':
      return [Colors.BLACK];
    case 'plain':
      return [color ?? mainColor];
    default:
      return [Colors.WHITE, { backgroundColor: color ?? (kind === 'primary' ? mainColor : Colors.BLACK) }];
  }
}

/** The pill-shaped button. */
export function Button({
  label,
  'aria-label': name = label,
  onPress,
  kind = 'filled',
  color,
  icon: Picture,
  small = false,
  disabled = false,
  onDisabledPress,
  busy = false,
  style,
}: ButtonProps) {
  const { business } = useApp();
  const barTextColor = use(BarTextColorContext);
  const [ownColor, face] = getColors(
    kind,
    business.color_main_hex,
    color ?? (kind === 'plain' ? barTextColor : undefined),
  );
  const labelColor = disabled ? Colors.GREY_2 : ownColor;
  return (
    <Touchable
      aria-label={name}
      aria-busy={busy}
      disabled={busy || (disabled && !onDisabledPress)}
      hitSlop={small ? 4 : undefined}
      onPress={disabled ? onDisabledPress : onPress}
      style={[
        styles.pill,
        small && styles.small,
        kind === 'plain' ? styles.plain : disabled ? styles.disabled : face,
        style,
      ]}
    >
      {kind === 'accent' && !disabled && (
        <LinearGradient colors={[Colors.ACCENT, Colors.ACCENT_DARK]} style={styles.gradient} />
      )}
      <Text
        numberOfLines={2}
        style={[styles.label, small && styles.smallLabel, { color: labelColor }, busy && styles.hidden]}
      >
        {label}
      </Text>
      {Picture && <Picture size={20} color={labelColor} />}
      {busy && <ActivityIndicator color={labelColor} style={StyleSheet.absoluteFill} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    maxWidth: '100%',
    minHeight: 44,
    // Keeps a label of two lines off the border.
    paddingVertical: 6,
    paddingHorizontal: 20,
    borderRadius: 100,
    borderWidth: 1.5,
    borderColor: 'transparent',
    // Without this gap the browser's focus ring is invisible around a black button.
    outlineOffset: 2,
    flexDirection: 'row',
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  small: { minHeight: 36, paddingHorizontal: 12 },
  plain: { paddingHorizontal: 12 },
  disabled: { backgroundColor: Colors.GROUND },
  // -1.5 covers the border as well. Without the zIndex, browsers draw the gradient over the icon.
  gradient: { position: 'absolute', inset: -1.5, zIndex: -1, borderRadius: 100 },
  label: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, lineHeight: 19, textAlign: 'center' },
  smallLabel: { fontSize: 13, lineHeight: 16 },
  hidden: { opacity: 0 },
});
