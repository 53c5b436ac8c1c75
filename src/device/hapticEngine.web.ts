import type { HapticFeedback, HapticOptions } from './haptics';

const patterns: Record<HapticFeedback, number[]> = {
  impactLight: [20],
  notificationError: [50, 80, 50],
};

/** Browsers support only plain vibration, if any. */
export async function play(kind: HapticFeedback, { enableVibrateFallback }: HapticOptions): Promise<void> {
  if (enableVibrateFallback) navigator.vibrate?.(patterns[kind]);
}
