import { play } from './hapticEngine';

export type HapticFeedback = 'impactLight' | 'notificationError';

export interface HapticOptions {
  /** Vibrates plainly where the device has nothing finer. */
  enableVibrateFallback: boolean;
  /** Vibrates also when the user has told the phone not to. */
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
