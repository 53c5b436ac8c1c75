import Mic from 'lucide-react-native/icons/mic';
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { useEntrance } from '../layout/useEntrance';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

/** Replaces the text field while a voice note is recorded. */
export function VoiceRecording({ time }: { time: string }) {
  const entrance = useEntrance(300);
  const opacity = usePulse();
  return (
    <Animated.View
      role="status"
      aria-live="polite"
      aria-label="Recording"
      style={[styles.bar, { opacity: entrance }]}
    >
      <Animated.View style={[styles.mark, { opacity }]}>
        <Mic size={20} color={Colors.WHITE} />
      </Animated.View>
      <Text style={styles.time}>{time}</Text>
      <View style={styles.space} />
    </Animated.View>
  );
}

function usePulse(): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const to = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 600, useNativeDriver: Platform.OS !== 'web' });
    const pulse = Animated.loop(Animated.sequence([to(0.35), to(1)]));
    pulse.start();
    return () => pulse.stop();
  }, [opacity]);
  return opacity;
}

const styles = StyleSheet.create({
  bar: { flex: 1, height: 44, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 6 },
  mark: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.ERROR,
  },
  time: { ...CommonStyles.heeboMedium, fontSize: 16 },
  space: { flex: 1 },
});
