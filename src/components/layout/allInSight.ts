import type { ViewStyle } from 'react-native';
import { hasKeyboard } from '#/device/keyboard';

/** For what a row that scrolls sideways holds: a mouse can't push it aside, and gets several rows instead. */
export const allInSight: ViewStyle | undefined = hasKeyboard
  ? { width: '100%', flexWrap: 'wrap' }
  : undefined;
