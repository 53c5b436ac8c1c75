import { type ReactNode, use, useEffectEvent, useLayoutEffect } from 'react';
import {
  Animated,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { SceneShownContext, useBack } from '#/core/back';
import { ignoreSecondTap } from '#/core/taps';
import { lowerKeyboard } from '#/device/keyboard';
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
  /** "Back" in all its forms. */
  onClose: () => void;
  label?: string;
  /** Comes unasked and wants an answer before anything else goes on. */
  isAlert?: boolean;
  /** Told of the keys of a real keyboard that nothing in the dialog has taken. */
  onKey?: (key: string) => void;
  style: Animated.WithAnimatedValue<StyleProp<ViewStyle>>;
  children: ReactNode;
}

/** What all dialogs share: it covers its surroundings, takes the focus and closes by "back". */
export function Dialog({ onClose, label, isAlert = false, onKey, style, children }: Props) {
  const isLeaving = use(LeavingContext);
  const focus = useFocusHere(!isLeaving);
  useOnlyButton(focus, isAlert && !isLeaving);
  const { isArriving, wait } = useArrival(isAlert);
  useBack(isArriving ? wait : onClose, !isLeaving);
  useLayoutEffect(() => {
    if (isLeaving) return;
    ignoreSecondTap();
    return () => ignoreSecondTap();
  }, [isLeaving]);
  const isShown = use(SceneShownContext);
  const makeRoom = useEffectEvent(() => {
    // Nobody types in what it covers, and the footer there shows only while the keyboard is down. A field of the
    // dialog's own raises it again. An alert is over with a tap, and in a covered scene it covers nothing: the user
    // types on.
    if (isShown && !isAlert) lowerKeyboard();
  });
  useLayoutEffect(() => makeRoom(), []);
  const handleTap = () => {
    if (isArriving) wait();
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
      // On phones a second tap may reach it before it lets taps through.
      onStartShouldSetResponderCapture={() => isLeaving}
      onStartShouldSetResponder={handleTap}
      style={[styles.cover, isArriving && styles.arriving, style]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  arriving: { pointerEvents: 'box-only' },
});
