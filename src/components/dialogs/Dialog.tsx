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
  /** For a dialog that opens by itself: at first it ignores taps, which were meant for the scene below. */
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
    // The keyboard belongs to a field that is now covered, so close it. Two dialogs leave it open: an alert, which
    // one tap closes, and a dialog in a covered scene, because the user is typing in the scene above.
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
