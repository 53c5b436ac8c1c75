import type { ViewStyle } from 'react-native';
import { hasHardwareKeyboard } from '#/device/keyboard';

/** For the content of a row that scrolls sideways: it wraps for mouse users, who can't drag the row. */
export const wrapForMouse: ViewStyle | undefined = hasHardwareKeyboard
  ? { width: '100%', flexWrap: 'wrap' }
  : undefined;
