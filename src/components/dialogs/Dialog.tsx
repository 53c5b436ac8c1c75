import { type ReactNode, use, useEffectEvent, useLayoutEffect } from 'react';
import {
  Animated,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { SceneShownContext, useBack } from '#/core/navigation/back';
import { ignoreSecondTap } from '#/core/navigation/taps';
import { hidePhoneKeyboard } from '#/device/keyboard';
import { LeavingContext } from '../layout/leaving';
import { useArrival } from '../layout/useArrival';
import { useFocusHere } from '../layout/useFocusHere';
import { useOnlyButton } from './useOnlyButton';

interface KeyEvent {
  key: string;
  altKey: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
}

interface Props {
  /** Called by every way back: the phone's back button, Escape, the browser's Back. */
  onClose: () => void;
  label?: string;
  /** Opens by itself, so it ignores taps that were meant for the scene below, and needs an answer first. */
  isAlert?: boolean;
  /** Called with the keys of a hardware keyboard that nothing inside the dialog has handled. */
  onKey?: (key: string) => void;
  style: Animated.WithAnimatedValue<StyleProp<ViewStyle>>;
  children: ReactNode;
}

/** The base of all dialogs: covers its parent, takes the focus and closes on "back". */
export function Dialog({ onClose, label, isAlert = false, onKey, style, children }: Props) {
  const isLeaving = use(LeavingContext);
  const focus = useFocusHere(!isLeaving);
  useOnlyButton(focus, isAlert && !isLeaving);
  const { ignoresTaps, onIgnoredTap } = useArrival(isAlert);
  useBack(ignoresTaps ? onIgnoredTap : onClose, !isLeaving);
  useLayoutEffect(() => {
    if (isLeaving) return;
    ignoreSecondTap();
    return () => ignoreSecondTap();
  }, [isLeaving]);
  const isShown = use(SceneShownContext);
  const makeRoom = useEffectEvent(() => {
    // Covered fields need no keyboard, and the footer below is hidden while it is up. A field in the dialog opens it
    // again. An alert leaves the keyboard open, as one tap closes it; so does a dialog in a covered scene, since the
    // user is typing in the scene above.
    if (isShown && !isAlert) hidePhoneKeyboard();
  });
  useLayoutEffect(() => makeRoom(), []);
  const handleTap = () => {
    if (ignoresTaps) onIgnoredTap();
    return false;
  };
  const handleKey = ({ nativeEvent }: NativeSyntheticEvent<KeyEvent>) => {
    const { key, altKey, ctrlKey, metaKey } = nativeEvent;
    if (!altKey && !ctrlKey && !metaKey) onKey?.(key);
  };
  return (
    <Animated.View
      {...(onKey && { onKeyDown: handleKey })}
      ref={focus}
      tabIndex={-1}
      role={isAlert ? 'alertdialog' : 'dialog'}
      aria-modal
      aria-label={label}
      // On phones a second tap may still reach the closing dialog: its buttons must not react.
      onStartShouldSetResponderCapture={() => isLeaving}
      onStartShouldSetResponder={handleTap}
      style={[styles.cover, ignoresTaps && styles.arriving, style]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  arriving: { pointerEvents: 'box-only' },
});
