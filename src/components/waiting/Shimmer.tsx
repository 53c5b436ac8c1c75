import { useEffect, useState } from 'react';
import { Animated, Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { prefersReducedMotion } from '../layout/motion';
import { Colors } from '../theme';

/** A pale, pulsing block in place of a picture or card that is loading. */
export function Shimmer({ style }: { style?: StyleProp<ViewStyle> }) {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (prefersReducedMotion()) return;
    const fade = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 700, useNativeDriver: Platform.OS !== 'web' });
    const shimmer = Animated.loop(Animated.sequence([fade(0.45), fade(1)]));
    shimmer.start();
    return () => shimmer.stop();
  }, [opacity]);
  return <Animated.View style={[styles.block, { opacity }, style]} />;
}

const styles = StyleSheet.create({ block: { backgroundColor: Colors.GREY_1 } });
