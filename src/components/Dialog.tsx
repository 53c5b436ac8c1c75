import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useBack } from '#/core/back';
import { useFocusHere } from './useFocusHere';

interface Props {
  /** "Back" in all its forms. */
  onClose: () => void;
  label?: string;
  /** Comes unasked and wants an answer before anything else goes on. */
  isAlert?: boolean;
  style: Animated.WithAnimatedValue<StyleProp<ViewStyle>>;
  children: ReactNode;
}

/** So long an alert takes no touches: those that are still under way were meant for what it covers. */
const ARRIVAL = 500;

/** What every dialog is below its looks: over all else in its place, with the focus, and closed by "back". */
export function Dialog({ onClose, label, isAlert = false, style, children }: Props) {
  const focus = useFocusHere();
  useBack(onClose);
  const [isArriving, setArriving] = useState(isAlert);
  useEffect(() => {
    const timer = setTimeout(() => setArriving(false), ARRIVAL);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Animated.View
      ref={focus}
      tabIndex={-1}
      role={isAlert ? 'alertdialog' : 'dialog'}
      aria-modal
      aria-label={label}
      style={[styles.cover, { pointerEvents: isArriving ? 'box-only' : 'auto' }, style]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
});
