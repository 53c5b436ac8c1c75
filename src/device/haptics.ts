import { play } from './hapticEngine';

export type HapticFeedback = 'impactLight' | 'notificationError';

export interface HapticOptions {
  /** Uses plain vibration on devices without haptics. */
  enableVibrateFallback: boolean;
  /** Vibrates even if the user has turned haptics off in the phone's settings. */
  ignoreAndroidSystemSettings: boolean;
}

export const HAPTIC_FEEDBACK_SUCCESS = 'impactLight' satisfies HapticFeedback;
export const HAPTIC_FEEDBACK_FAILURE = 'notificationError' satisfies HapticFeedback;
export const HAPTIC_FEEDBACK_OPTIONS: HapticOptions = {
  enableVibrateFallback: true,
  ignoreAndroidSystemSettings: false,
};

/** A short vibration under the finger. */
export function triggerHaptic(kind: HapticFeedback, options = HAPTIC_FEEDBACK_OPTIONS): void {
  play(kind, options).catch(() => {});
}
