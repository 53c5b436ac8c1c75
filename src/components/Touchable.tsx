import type { KeyboardEvent, Ref } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';
import { noteTap } from '#/core/taps';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** In browsers Space presses buttons alone; who works by keyboard expects it of a switch and a tab as well. */
function bySpace({ role = 'button', disabled, onPress }: TouchableProps): PressableProps {
  if (Platform.OS !== 'web' || role === 'button' || role === 'link' || disabled) return {};
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== ' ' || event.repeat) return;
    event.preventDefault();
    onPress?.(event as unknown as GestureResponderEvent);
  };
  return { onKeyDown } as object;
}

/** Whatever can be pressed: a button unless another role is given, and paler under the finger. */
export function Touchable({ style, onPress, ...others }: TouchableProps) {
  const press = (event: GestureResponderEvent) => {
    noteTap();
    onPress?.(event);
  };
  const props = { ...others, onPress: onPress && press };
  return (
    <Pressable
      role="button"
      {...props}
      {...bySpace(props)}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
