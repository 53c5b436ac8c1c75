import { Keyboard, Platform, type TextInputKeyPressEvent } from 'react-native';

/** Whether the user has a real keyboard, and not one that comes up on the screen. Many Samsung phones claim to hover. */
export const hasKeyboard =
  Platform.OS === 'web' && Boolean(globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches);

/** Puts a phone's keyboard away. In browsers it follows the focus, which has to stay somewhere. */
export function lowerKeyboard(): void {
  if (Platform.OS !== 'web') Keyboard.dismiss();
}

/** In browsers: Return alone, and not to choose one of the words that the keyboard offers. */
export function isReturn({ nativeEvent }: TextInputKeyPressEvent): boolean {
  const { key, shiftKey, isComposing } = nativeEvent as unknown as KeyboardEvent;
  return key === 'Enter' && !shiftKey && !isComposing;
}

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' ';

/** In browsers Return and Space press nothing until the returned function is called. */
export function holdPresses(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const hold = (event: KeyboardEvent) => {
    if (!isPress(event)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('keydown', hold, { capture: true });
  return () => window.removeEventListener('keydown', hold, { capture: true });
}

/** In browsers another key or an entry shows that the user has moved on from what was pressed last. */
export function followOtherKeys(moveOn: () => void): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const follow = (event: KeyboardEvent) => {
    if (!isPress(event)) moveOn();
  };
  window.addEventListener('keydown', follow, { capture: true });
  window.addEventListener('input', moveOn, { capture: true });
  return () => {
    window.removeEventListener('keydown', follow, { capture: true });
    window.removeEventListener('input', moveOn, { capture: true });
  };
}

/** In browsers a key that is held presses and sends once. Only in texts of several lines Return goes on. */
export function ignoreHeldKeys(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const ignore = (event: KeyboardEvent) => {
    const { key, repeat, target } = event;
    if (key === 'Enter' && repeat && !(target instanceof HTMLTextAreaElement)) event.preventDefault();
  };
  window.addEventListener('keydown', ignore, { capture: true });
  return () => window.removeEventListener('keydown', ignore, { capture: true });
}
