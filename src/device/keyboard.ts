import { Keyboard, Platform, type TextInputKeyPressEvent } from 'react-native';

/** Whether there is a mouse, and so a hardware keyboard. `hover` isn't enough: many Samsung phones report it. */
export const hasHardwareKeyboard =
  Platform.OS === 'web' && Boolean(globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches);

/** Closes the on-screen keyboard of a phone. Does nothing in browsers, where the field would lose the focus. */
export function hidePhoneKeyboard(): void {
  if (Platform.OS !== 'web') Keyboard.dismiss();
}

/** In browsers: whether Return was pressed without Shift. False if it only accepts a word of an input method. */
export function isReturn({ nativeEvent }: TextInputKeyPressEvent): boolean {
  const { key, shiftKey, isComposing } = nativeEvent as unknown as KeyboardEvent;
  return key === 'Enter' && !shiftKey && !isComposing;
}

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' ';

/** In browsers, blocks presses by Return and Space until the returned function is called. */
export function blockKeyPresses(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const hold = (event: KeyboardEvent) => {
    if (!isPress(event)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('keydown', hold, { capture: true });
  return () => window.removeEventListener('keydown', hold, { capture: true });
}

/** In browsers, calls `moveOn` when a text changes, and on every key except Return and Space, which press buttons. */
export function listenForOtherKeys(moveOn: () => void): (() => void) | undefined {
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

/** In browsers, Return works only once while it is held, except in multiline texts. */
export function ignoreHeldKeys(): (() => void) | undefined {
  if (Platform.OS !== 'web') return;
  const ignore = (event: KeyboardEvent) => {
    const { key, repeat, target } = event;
    if (key === 'Enter' && repeat && !(target instanceof HTMLTextAreaElement)) event.preventDefault();
  };
  window.addEventListener('keydown', ignore, { capture: true });
  return () => window.removeEventListener('keydown', ignore, { capture: true });
}
