// No scene shows this animation, only the gallery.
import Coins from 'lucide-react-native/icons/coins';
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';
import { Colors } from '#/components/theme';

const SIZE = 160;

/** When each ring starts, as a fraction of the whole animation. */
const starts = [0, 0.2, 0.4];

/** A coin with rings that spread from it once. */
export function CoinPulse() {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const pulse = Animated.timing(progress, {
      toValue: 1,
      duration: 3000,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    });
    pulse.start();
    return () => pulse.stop();
  }, [progress]);
  return (
    <View style={styles.box}>
      {starts.map(start => {
        const spread = { inputRange: [start, start + 0.6], extrapolate: 'clamp' as const };
        const opacity = progress.interpolate({ ...spread, outputRange: [0.6, 0] });
        const scale = progress.interpolate({ ...spread, outputRange: [0.3, 1] });
        return <Animated.View key={start} style={[styles.ring, { opacity, transform: [{ scale }] }]} />;
      })}
      <Coins size={44} color={Colors.ACCENT_DARK} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, borderRadius: SIZE / 2, backgroundColor: Colors.ACCENT },
});
