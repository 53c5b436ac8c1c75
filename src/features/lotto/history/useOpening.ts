import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

const DURATION = 300;
const settling = Easing.bezier(0.4, 0, 0.2, 1);

/** An animated value: 0 is closed, 1 is open. */
export function useOpening(isOpen: boolean): Animated.Value {
  const [opening] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const movement = Animated.timing(opening, {
      toValue: isOpen ? 1 : 0,
      duration: DURATION,
      easing: isOpen ? settling : Easing.linear,
      // The native driver can't animate a height.
      useNativeDriver: false,
    });
    movement.start();
    return () => movement.stop();
  }, [opening, isOpen]);
  return opening;
}
