import { useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';

const DISTANCE = 10;

/** An offset that shakes a panel sideways twice, to show that something is missing there. */
export function useShake(): [offset: Animated.Value, shake: () => void] {
  const [offset] = useState(() => new Animated.Value(0));
  const move = (toValue: number) =>
    Animated.timing(offset, {
      toValue,
      duration: 200,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    });
  return [offset, () => Animated.sequence([DISTANCE, 0, DISTANCE, 0].map(move)).start()];
}
