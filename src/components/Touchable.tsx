import { type KeyboardEvent, type Ref, useLayoutEffect, useRef } from 'react';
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
import { moveUnderFinger, noteTap } from '#/core/taps';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

const steps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** Leads the focus on among the tabs of a bar, or the answers to a question. */
function lead({ currentTarget: from }: KeyboardEvent, step: number) {
  const alike = `[role=${from.getAttribute('role')}]:not([aria-disabled=true])`;
  const group = from.closest('[role=radiogroup], [role=tablist]');
  const choices = [...(group?.querySelectorAll<HTMLElement>(alike) ?? [])];
  choices.at((choices.indexOf(from as HTMLElement) + step) % choices.length)?.focus();
}

/** In browsers Space presses buttons alone; who works by keyboard expects it of a switch and a tab as well. */
function byKeyboard({ role = 'button', disabled, onPress }: TouchableProps): PressableProps {
  if (Platform.OS !== 'web' || role === 'button' || role === 'link' || disabled) return {};
  const onKeyDown = (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (step) lead(event, step);
    else if (event.key !== ' ' || event.repeat) return;
    else onPress?.(event as unknown as GestureResponderEvent);
    event.preventDefault();
  };
  return { onKeyDown } as object;
}

/** Whatever can be pressed: a button unless another role is given, and paler under the finger. */
export function Touchable({ style, onPress, ...others }: TouchableProps) {
  const tapped = useRef(false);
  // What takes its place wasn't meant.
  useLayoutEffect(() => () => void (tapped.current && moveUnderFinger()), []);
  const press = (event: GestureResponderEvent) => {
    const { pageX, pageY } = event?.nativeEvent ?? {};
    // Keys press as well, and nowhere.
    const place = pageX && pageY ? { pageX, pageY } : undefined;
    tapped.current = place !== undefined;
    noteTap(place);
    onPress?.(event);
  };
  const props = { ...others, onPress: onPress && press };
  return (
    <Pressable
      role="button"
      {...props}
      {...byKeyboard(props)}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
