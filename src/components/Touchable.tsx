import { type KeyboardEvent, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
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
import { noteTap, onControlAppear, onControlDisappear, type Place } from '#/core/navigation/taps';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/** Phones give only `pageX` and `pageY`, browsers all fields. */
type PressEvent = Partial<Pick<MouseEvent, 'pageX' | 'pageY' | 'clientX' | 'clientY' | 'detail'>>;

const steps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** Moves the focus to a neighbouring tab of a tab bar, or option of a radio group. */
function moveFocus({ currentTarget: from }: KeyboardEvent, step: number) {
  const alike = `[role=${from.getAttribute('role')}]:not([aria-disabled=true])`;
  const group = from.closest('[role=radiogroup], [role=tablist]');
  const choices = [...(group?.querySelectorAll<HTMLElement>(alike) ?? [])];
  choices.at((choices.indexOf(from as HTMLElement) + step) % choices.length)?.focus();
}

/**
 * In browsers Space presses only buttons, but keyboard users expect it to press switches and tabs too. Return opens
 * a link, which browsers do by themselves only for links with an address.
 */
function getKeyboardProps({ role = 'button', disabled, onPress }: TouchableProps): PressableProps {
  if (Platform.OS !== 'web' || role === 'button' || disabled) return {};
  const isLink = role === 'link';
  const onKeyDown = (event: KeyboardEvent) => {
    const step = isLink ? undefined : steps[event.key];
    if (step) moveFocus(event, step);
    else if (event.key !== (isLink ? 'Enter' : ' ') || event.repeat) return;
    else onPress?.(event as unknown as GestureResponderEvent);
    event.preventDefault();
  };
  return { onKeyDown } as object;
}

/** Where a finger or the mouse pressed. Presses by keyboard and some screen readers have no position. */
function getPressPosition(event?: GestureResponderEvent): Place | undefined {
  const { detail, pageX, pageY, clientX = pageX, clientY = pageY } = (event?.nativeEvent ?? {}) as PressEvent;
  return detail === 0 || clientX === undefined || clientY === undefined
    ? undefined
    : { x: clientX, y: clientY };
}

/** The base of everything that can be pressed: a button unless another role is given, paler while pressed. */
export function Touchable({ style, onPress, ref, ...others }: TouchableProps) {
  const control = useRef<View>(null);
  const name = others['aria-label'];
  useImperativeHandle(ref, () => control.current as View, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new name means another control, as in reused list rows
  useLayoutEffect(() => {
    onControlAppear(() => control.current?.getBoundingClientRect());
    return () => onControlDisappear(control);
  }, [name]);
  const press = (event: GestureResponderEvent) => {
    noteTap(getPressPosition(event), control);
    onPress?.(event);
  };
  const props = { ...others, onPress: onPress && press };
  return (
    <Pressable
      ref={control}
      role="button"
      {...props}
      {...getKeyboardProps(props)}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
