import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

const QUIET = 400;

/**
 * Return closes an alert with a single button, once no key has come for a moment: it may have been meant for what
 * the user was writing. A question gets no answer that way.
 */
export function useOnlyButton(dialog: RefObject<View | null>, isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    const element = dialog.current as unknown as HTMLElement;
    const offer = () => {
      const [button, another] = element.querySelectorAll('button');
      if (!another && document.activeElement === element) button?.focus({ preventScroll: true });
    };
    let timer = setTimeout(offer, QUIET);
    const wait = ({ key }: KeyboardEvent) => {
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
