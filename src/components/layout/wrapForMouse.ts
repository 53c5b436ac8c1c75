import type { ViewStyle } from 'react-native';
import { hasKeyboard } from '#/device/keyboard';

/** For the content of a row that scrolls sideways: it wraps for mouse users, who can't drag the row. */
export const allInSight: ViewStyle | undefined = hasKeyboard
  ? { width: '100%', flexWrap: 'wrap' }
  : undefined;
