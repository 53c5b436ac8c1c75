import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

const QUIET = 400;

const REACHABLE = 'a, button, input, [tabindex="0"]';

/**
 * Return closes an alert with a single button, once no key has come for a moment: it may have been meant for what
 * the user was writing. A question gets no answer that way.
 */
export function useOnlyButton(dialog: RefObject<View | null>, isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    const element = dialog.current as unknown as HTMLElement;
    const findOnly = () => {
      const [button, another] = element.querySelectorAll<HTMLElement>(REACHABLE);
      return another ? undefined : button;
    };
    const offer = () => {
      if (document.activeElement === element) findOnly()?.focus({ preventScroll: true });
    };
    let timer = setTimeout(offer, QUIET);
    const wait = (event: KeyboardEvent) => {
      const { key } = event;
      // Who looks for the button as it gets the focus would leave the page, and press nothing.
      if (key === 'Tab' && document.activeElement === findOnly()) event.preventDefault();
      const isText = key.length === 1 && key !== ' ';
      if (isText) element.focus({ preventScroll: true });
      clearTimeout(timer);
      timer = setTimeout(offer, QUIET);
    };
    element.addEventListener('keydown', wait);
    return () => {
      clearTimeout(timer);
      element.removeEventListener('keydown', wait);
    };
  }, [dialog, isOpen]);
}
