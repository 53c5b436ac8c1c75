import { use, useEffect, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { LEAVE_DURATION, LeavingContext } from './leaving';
import { prefersReducedMotion } from './motion';

const easeOut = Easing.out(Easing.cubic);

/**
 * An animated value that runs from 0 to 1 once, `delay` milliseconds after the component has mounted. In a closing
 * modal it runs back to 0.
 */
export function useEntrance(duration = 220, delay = 0, easing = easeOut): Animated.Value {
  const isLeaving = use(LeavingContext);
  const [progress] = useState(() => new Animated.Value(prefersReducedMotion() ? 1 : 0));
  useEffect(() => {
    if (prefersReducedMotion()) return;
    const animation = isLeaving
      ? { toValue: 0, duration: LEAVE_DURATION }
      : { toValue: 1, duration, delay, easing };
    const entrance = Animated.timing(progress, { ...animation, useNativeDriver: Platform.OS !== 'web' });
    entrance.start();
    return () => entrance.stop();
  }, [progress, duration, delay, easing, isLeaving]);
  return progress;
}
