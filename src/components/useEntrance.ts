import { useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';

/** Runs from 0 to 1 once, when the component appears; or `delay` later, after what enters before it. */
export function useEntrance(duration = 220, delay = 0): Animated.Value {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration,
      delay,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, duration, delay]);
  return progress;
}
