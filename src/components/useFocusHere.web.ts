import { type RefObject, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

const focused = () => document.activeElement as HTMLElement | null;

/**
 * Gives the keyboard's focus to what has just appeared over something else, and gives it back at the end.
 * The element needs `tabIndex={-1}`.
 */
export function useFocusHere(): RefObject<View | null> {
  const here = useRef<View | null>(null);
  const [opener] = useState(focused);
  useEffect(() => {
    const element = here.current as unknown as HTMLElement | null;
    const hasField = element?.contains(focused());
    if (!hasField) element?.focus({ preventScroll: true });
    return () => opener?.focus({ preventScroll: true });
  }, [opener]);
  return here;
}
