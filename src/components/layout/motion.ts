import { AccessibilityInfo } from 'react-native';

let isStill = false;
const follow = (isReduced: boolean) => {
  isStill = isReduced;
};
AccessibilityInfo.isReduceMotionEnabled().then(follow, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', follow);

/** Whether the user has turned on "reduce motion" on the device. Nothing is animated then. */
export const prefersReducedMotion = (): boolean => isStill;
