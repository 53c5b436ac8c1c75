import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** Whatever can be pressed: a button unless another role is given, and paler under the finger. */
export function Touchable({ style, ...props }: TouchableProps) {
  return <Pressable role="button" {...props} style={({ pressed }) => [style, pressed && styles.pressed]} />;
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
