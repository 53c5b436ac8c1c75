import { AccessibilityInfo } from 'react-native';

let isStill = false;
const follow = (isReduced: boolean) => {
  isStill = isReduced;
};
AccessibilityInfo.isReduceMotionEnabled().then(follow, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', follow);

/** Whoever has set the device to less motion gets none. */
export const prefersStill = (): boolean => isStill;
