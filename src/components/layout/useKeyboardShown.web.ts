import { useSyncExternalStore } from 'react';
import { observable } from '#/core/observable';
import { hasHardwareKeyboard } from '#/device/keyboard';

/** In pixels: higher than the toolbars that browsers show and hide by themselves. */
const MIN_KEYBOARD_HEIGHT = 150;

/** In milliseconds: how long a keyboard takes to close after a tap elsewhere. Nothing may move under that tap. */
const CLOSING_TIME = 500;

const keyboard = observable({ isShown: false });

/** The size of the page without a keyboard. */
let page = { width: 0, height: 0 };

/** An open keyboard makes the page shorter. The focus isn't enough: a field keeps it when "back" closes the keyboard. */
function checkKeyboard() {
  const { innerWidth: width, innerHeight: height } = window;
  const isTyping = Boolean(document.activeElement?.matches('input, textarea, iframe'));
  if (!isTyping || width !== page.width || height > page.height) page = { width, height };
  keyboard.set({ isShown: page.height - height > MIN_KEYBOARD_HEIGHT });
}

let hasListeners = false;

/**
 * Adds the listeners once and never removes them: a component may unmount because the keyboard opens, but the others
 * still have to know when it closes.
 */
function follow() {
  if (hasListeners || hasHardwareKeyboard) return;
  hasListeners = true;
  checkKeyboard();
  window.addEventListener('resize', checkKeyboard);
  window.addEventListener('focusout', () => setTimeout(checkKeyboard, CLOSING_TIME));
}

function subscribe(tell: () => void): () => void {
  follow();
  return keyboard.subscribe(tell);
}

const isShown = () => keyboard.get().isShown;

/** Whether the on-screen keyboard is up. Always false on iPhones: there it covers the page and doesn't resize it. */
export const useKeyboardShown = (): boolean => useSyncExternalStore(subscribe, isShown, isShown);
