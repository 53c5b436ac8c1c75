import { type RefObject, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

const focused = () => document.activeElement as HTMLElement | null;

/** What had the focus before each of them. */
const openers = new WeakMap<Element, HTMLElement | null>();

/** The scenes and dialogs that are open, the last one on top. */
const places: HTMLElement[] = [];

/** Where the focus returns to: a dialog that gave way to the next one took its buttons along. */
function remaining(opener: HTMLElement | null): HTMLElement | null {
  if (!opener || opener.isConnected) return opener;
  let gone: Element | null = opener;
  while (gone && !openers.has(gone)) gone = gone.parentElement;
  return remaining((gone && openers.get(gone)) ?? null);
}

/** After a refusal the button that sent a form may be of no use: the field that is empty now is. */
function returnTo(opener: HTMLElement | null) {
  const element = remaining(opener);
  // A button that gave way to a spinner leaves its place.
  if (!element || element === document.body) return places.at(-1)?.focus({ preventScroll: true });
  const isUseless = element.getAttribute('aria-disabled') === 'true';
  const around = isUseless ? element.parentElement?.closest('[tabindex="-1"]') : null;
  const empty = around?.querySelector<HTMLElement>('input:placeholder-shown');
  (empty || element).focus({ preventScroll: true });
}

/**
 * Gives the keyboard's focus to what has just appeared over something else, and gives it back at the end.
 * The element needs `tabIndex={-1}`.
 */
export function useFocusHere(isHere = true): RefObject<View | null> {
  const here = useRef<View | null>(null);
  const [opener] = useState(focused);
  useEffect(() => {
    if (!isHere) return;
    const element = here.current as unknown as HTMLElement;
    openers.set(element, opener);
    places.push(element);
    if (!element.contains(focused())) element.focus({ preventScroll: true });
    return () => {
      places.splice(places.indexOf(element), 1);
      // A scene that was opened from a dialog has it by now.
      const isElsewhere = focused() !== document.body && !element.contains(focused());
      if (!isElsewhere) returnTo(opener);
    };
  }, [opener, isHere]);
  return here;
}
