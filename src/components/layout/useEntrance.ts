import { useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';

/** Users who have set their browser to less motion get none. */
const isStill = Platform.OS === 'web' && globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches;

const settling = Easing.out(Easing.cubic);

/** Runs from 0 to 1 once, when the component appears; or `delay` later, after what enters before it. */
export function useEntrance(duration = 220, delay = 0, easing = settling): Animated.Value {
  const [progress] = useState(() => new Animated.Value(isStill ? 1 : 0));
  useEffect(() => {
    if (isStill) return;
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration,
      delay,
      easing,
      useNativeDriver: Platform.OS !== 'web',
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, duration, delay, easing]);
  return progress;
}
