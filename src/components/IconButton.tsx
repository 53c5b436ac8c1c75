import type { ComponentType } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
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

/** A picture to press, with room for a finger around it. */
export function IconButton({
  icon: Picture,
  label,
  onPress,
  size = 24,
  color = Colors.BLACK,
  disabled,
  style,
}: Props) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.touch, pressed && styles.pressed, disabled && styles.disabled, style]}
    >
      <Picture size={size} color={color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  touch: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.35 },
});
