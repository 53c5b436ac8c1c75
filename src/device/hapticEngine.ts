import * as Haptics from 'expo-haptics';
import { Platform } from 'react-native';
import type { HapticFeedback, HapticOptions } from './haptics';

const plain = {
  impactLight: () => Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light),
  notificationError: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error),
};

/** These respect the phone's settings. Older phones don't support all of them. */
const android = {
  impactLight: Haptics.AndroidHaptics.Virtual_Key,
  notificationError: Haptics.AndroidHaptics.Reject,
};

export async function play(kind: HapticFeedback, options: HapticOptions): Promise<void> {
  if (Platform.OS !== 'android' || options.ignoreAndroidSystemSettings) return plain[kind]();
  try {
    await Haptics.performAndroidHapticsAsync(android[kind]);
  } catch {
    if (options.enableVibrateFallback) await plain[kind]();
  }
}
