import { LinearGradient } from 'expo-linear-gradient';
import { use } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useApp } from '#/core/appContext';
import type { Icon } from './IconButton';
import { OnBarContext } from './layout/bar';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { Colors, CommonStyles } from './theme';

type Kind = 'filled' | 'outline' | 'primary' | 'accent' | 'plain';

export interface ButtonProps {
  label: string;
  /** For screen readers, where several buttons have one label: "Pay Bakery am Markt". */
  'aria-label'?: string;
  onPress: () => void;
  /** "filled" black, "outline" white with a border, "primary" in the business colour, "accent" yellow, "plain" only text. */
  kind?: Kind;
  /** In place of the kind's own; of the border or the text where these are all there is. */
  color?: string;
  /** After the label. */
  icon?: Icon;
  /** Stands beside something that matters more. */
  small?: boolean;
  disabled?: boolean;
  /** Shows that its work is under way; it keeps its size, but takes no presses. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The colour of the label, and the face behind it. */
function lookOf(kind: Kind, mainColor: string, color?: string): [label: string, face?: ViewStyle] {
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
  busy = false,
  style,
}: ButtonProps) {
  const { business } = useApp();
  const onBar = use(OnBarContext);
  const [ownColor, face] = lookOf(
    kind,
    business.color_main_hex,
    color ?? (kind === 'plain' ? onBar : undefined),
  );
  const labelColor = disabled ? Colors.GREY_2 : ownColor;
  return (
    <Touchable
      aria-label={name}
      aria-busy={busy}
      disabled={disabled || busy}
      hitSlop={small ? 4 : undefined}
      onPress={onPress}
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
    // For labels of two lines.
    paddingVertical: 6,
    paddingHorizontal: 20,
    borderRadius: 100,
    borderWidth: 1.5,
    borderColor: 'transparent',
    // A browser's ring around a black face would go unseen.
    outlineOffset: 2,
    flexDirection: 'row',
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  small: { minHeight: 36, paddingHorizontal: 12 },
  plain: { paddingHorizontal: 12 },
  disabled: { backgroundColor: Colors.GREY_1 },
  // Covers the border as well. Browsers would draw it over an icon.
  gradient: { position: 'absolute', inset: -1.5, zIndex: -1, borderRadius: 100 },
  label: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, lineHeight: 19, textAlign: 'center' },
  smallLabel: { fontSize: 13, lineHeight: 16 },
  hidden: { opacity: 0 },
});
