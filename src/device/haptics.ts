import * as Haptics from 'expo-haptics';

const feedback = {
  impactLight: () => Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light),
  notificationError: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error),
};

export type HapticFeedback = keyof typeof feedback;

export const HAPTIC_FEEDBACK_SUCCESS = 'impactLight' satisfies HapticFeedback;
export const HAPTIC_FEEDBACK_FAILURE = 'notificationError' satisfies HapticFeedback;

/** A short vibration under the finger, where the device and its settings allow it. */
export function triggerHaptic(kind: HapticFeedback): void {
  feedback[kind]().catch(() => {});
}
