import { type RefObject, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

const focused = () => document.activeElement as HTMLElement | null;

/** Scene or dialog -> the element that had the focus before it opened. */
const openers = new WeakMap<Element, HTMLElement | null>();

/** The open scenes and dialogs, the topmost last. */
const openElements: HTMLElement[] = [];

/** Finds the element to focus again. If it was removed with its dialog, takes the one that opened that dialog. */
function findStillOpen(opener: HTMLElement | null): HTMLElement | null {
  if (!opener || opener.isConnected) return opener;
  let gone: Element | null = opener;
  while (gone && !openers.has(gone)) gone = gone.parentElement;
  return findStillOpen((gone && openers.get(gone)) ?? null);
}

/** Focuses the opener again. If it is the disabled button of a cleared form, the empty field gets the focus. */
function restoreFocus(opener: HTMLElement | null) {
  const element = findStillOpen(opener);
  // The opener was replaced, for example by a spinner: focus the scene or dialog itself.
  if (!element || element === document.body) return openElements.at(-1)?.focus({ preventScroll: true });
  const isUseless = element.getAttribute('aria-disabled') === 'true';
  const around = isUseless ? element.parentElement?.closest('[tabindex="-1"]') : null;
  const empty = around?.querySelector<HTMLElement>('input:placeholder-shown');
  (empty || element).focus({ preventScroll: true });
}

/**
 * Moves the keyboard's focus to a scene or dialog when it opens, and back when it closes. The element needs
 * `tabIndex={-1}`.
 */
export function useFocusHere(isHere = true): RefObject<View | null> {
  const here = useRef<View | null>(null);
  const [opener] = useState(focused);
  useEffect(() => {
    if (!isHere) return;
    const element = here.current as unknown as HTMLElement;
    openers.set(element, opener);
    openElements.push(element);
    if (!element.contains(focused())) element.focus({ preventScroll: true });
    return () => {
      openElements.splice(openElements.indexOf(element), 1);
      // A scene that was opened from this dialog may have the focus already, and keeps it.
      const isElsewhere = focused() !== document.body && !element.contains(focused());
      if (!isElsewhere) restoreFocus(opener);
    };
  }, [opener, isHere]);
  return here;
}
