import { useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';

/** Runs from 0 to 1 once, when the component appears. */
export function useEntrance(duration = 220): Animated.Value {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, duration]);
  return progress;
}
