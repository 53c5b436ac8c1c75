import type { HapticFeedback } from './haptics';

export const HAPTIC_FEEDBACK_SUCCESS = 'impactLight' satisfies HapticFeedback;
export const HAPTIC_FEEDBACK_FAILURE = 'notificationError' satisfies HapticFeedback;

const patterns: Record<HapticFeedback, number[]> = {
  impactLight: [20],
  notificationError: [50, 80, 50],
};

export function triggerHaptic(kind: HapticFeedback): void {
  navigator.vibrate?.(patterns[kind]);
}
