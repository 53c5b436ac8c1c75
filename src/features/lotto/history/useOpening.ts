import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

const DURATION = 300;
const settling = Easing.bezier(0.4, 0, 0.2, 1);

/** 0 while something is closed, 1 while it is open, and all between on the way. */
export function useOpening(isOpen: boolean): Animated.Value {
  const [opening] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const movement = Animated.timing(opening, {
      toValue: isOpen ? 1 : 0,
      duration: DURATION,
      easing: isOpen ? settling : Easing.linear,
      // A height can't be moved by the phone alone.
      useNativeDriver: false,
    });
    movement.start();
    return () => movement.stop();
  }, [opening, isOpen]);
  return opening;
}
