import { useSyncExternalStore } from 'react';
import { observable } from '#/core/observable';
import { hasKeyboard } from '#/device/keyboard';

/** Higher than what browsers show and hide by themselves at the edges of a page. */
const LOWEST = 150;

/** Until a keyboard has gone whose field has lost the focus. Nothing may move beneath the finger that took it. */
const GOING = 500;

const keyboard = observable({ isShown: false });

/** The page while nothing takes room from it: whenever nobody types. A phone that is turned has another one. */
let page = { width: 0, height: 0 };

/** Browsers make the page lower for a keyboard, and never say why. Who closes it by "back" keeps the focus. */
function look() {
  const { innerWidth: width, innerHeight: height } = window;
  const isTyping = Boolean(document.activeElement?.matches('input, textarea, iframe'));
  if (!isTyping || width !== page.width || height > page.height) page = { width, height };
  keyboard.set({ isShown: page.height - height > LOWEST });
}

let isFollowed = false;

/**
 * Once for all who ask, and to the end: what makes way for the keyboard may stop asking by that, and the others still
 * have to hear when it goes.
 */
function follow() {
  if (isFollowed || hasKeyboard) return;
  isFollowed = true;
  look();
  window.addEventListener('resize', look);
  window.addEventListener('focusout', () => setTimeout(look, GOING));
}

function subscribe(tell: () => void): () => void {
  follow();
  return keyboard.subscribe(tell);
}

const isShown = () => keyboard.get().isShown;

/** Whether the on-screen keyboard is up. */
export const useKeyboardShown = (): boolean => useSyncExternalStore(subscribe, isShown, isShown);
