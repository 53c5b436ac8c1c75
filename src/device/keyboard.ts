import { Platform, type TextInputKeyPressEvent } from 'react-native';

/** Whether the user has a real keyboard, and not one that comes up on the screen. */
export const hasKeyboard =
  Platform.OS === 'web' && Boolean(globalThis.matchMedia?.('(hover: hover)').matches);

/** In browsers: Return alone, and not to choose one of the words that the keyboard offers. */
export function isReturn({ nativeEvent }: TextInputKeyPressEvent): boolean {
  const { key, shiftKey, isComposing } = nativeEvent as unknown as KeyboardEvent;
  return key === 'Enter' && !shiftKey && !isComposing;
}

/** In browsers Return and Space press nothing, until another key or an entry shows that the user has moved on. */
export function holdPresses(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const stop = () => {
    window.removeEventListener('keydown', hold, { capture: true });
    window.removeEventListener('input', stop, { capture: true });
  };
  const hold = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return stop();
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('keydown', hold, { capture: true });
  window.addEventListener('input', stop, { capture: true });
  return stop;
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
