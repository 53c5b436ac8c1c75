import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

const QUIET = 400;

const REACHABLE = 'a, button, input, [tabindex="0"]';

/**
 * Focuses the only button of an alert, so that Return closes it. Waits until no key was pressed for a moment, since
 * the user may still be typing. An alert with several buttons is a question, which Return must not answer.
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
      // The button may get the focus just before the user presses Tab to reach it: Tab must not move past it.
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
