import { Platform, type TextInputKeyPressEvent } from 'react-native';

/** Whether the user has a real keyboard, and not one that comes up on the screen. */
export const hasKeyboard =
  Platform.OS === 'web' && Boolean(globalThis.matchMedia?.('(hover: hover)').matches);

/** In browsers: Return alone, and not to choose one of the words that the keyboard offers. */
export function isReturn({ nativeEvent }: TextInputKeyPressEvent): boolean {
  const { key, shiftKey, isComposing } = nativeEvent as unknown as KeyboardEvent;
  return key === 'Enter' && !shiftKey && !isComposing;
}
