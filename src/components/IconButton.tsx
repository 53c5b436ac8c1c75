import { type ComponentType, use } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { BarTextColorContext } from './layout/bar';
import { Touchable } from './Touchable';
import { Colors } from './theme';

export type Icon = ComponentType<{ size?: number; color?: string; strokeWidth?: number }>;

interface Props {
  icon: Icon;
  /** For screen readers. */
  label: string;
  onPress: () => void;
  size?: number;
  color?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An icon that can be pressed, with a touch area of at least 44 points. */
export function IconButton({ icon: Picture, label, onPress, size = 24, color, disabled, style }: Props) {
  const ownColor = use(BarTextColorContext) ?? Colors.BLACK;
  return (
    <Touchable
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.touch, disabled && styles.disabled, style]}
    >
      <Picture size={size} color={color ?? ownColor} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  touch: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.35 },
});
