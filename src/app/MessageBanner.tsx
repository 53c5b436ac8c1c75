import { useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { prefersReducedMotion } from '#/components/layout/motion';
import { Touchable } from '#/components/Touchable';
import { notices } from '#/core/notices/notify';
import { NotificationCustomPopup } from './NotificationCustomPopup';

/** High enough to be invisible, even below a notch. */
const HIDDEN = -200;

/** Slides down for a chat message. The content stays until the banner has slid out again. */
export function MessageBanner() {
  const { banner } = useSyncExternalStore(notices.subscribe, notices.get, notices.get);
  const { top } = useSafeAreaInsets();
  const [shown, setShown] = useState(banner);
  const [translateY] = useState(() => new Animated.Value(HIDDEN));
  const isDue = banner !== null;
  if (isDue && banner !== shown) setShown(banner);

  useEffect(() => {
    const slide = Animated.timing(translateY, {
      toValue: isDue ? 0 : HIDDEN,
      duration: prefersReducedMotion() ? 0 : 260,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start(({ finished }) => {
      if (finished && !isDue) setShown(null);
    });
    return () => slide.stop();
  }, [isDue, translateY]);

  return (
    <Animated.View
      role="status"
      aria-live="polite"
      style={[styles.banner, { top, transform: [{ translateY }] }]}
    >
      {shown && (
        <Touchable aria-label="Close the message" onPress={() => notices.set({ banner: null })}>
          <NotificationCustomPopup {...shown} />
        </Touchable>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ banner: { position: 'absolute', left: 0, right: 0 } });
