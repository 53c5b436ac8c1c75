import type { KeyboardEvent, MouseEvent, PointerEvent, TouchEvent } from 'react';
import type { ViewProps } from 'react-native';

/** What started the hold: a pointer, by its id, or the space key. Only the same one can end it. */
let holder: number | 'space' | undefined;

const isHeldByFinger = (button: Element) => typeof holder === 'number' && button.hasPointerCapture(holder);

/**
 * The version for browsers: finger, mouse or space key. A long press opens no menu and selects no text.
 * `stop` runs once for each `start`, wherever the pointer is by then.
 */
export const holdHandlers = (start: () => void, stop: () => void): ViewProps => {
  const begin = (by: typeof holder) => {
    holder = by;
    start();
  };
  const end = (by: typeof holder) => {
    if (by !== holder) return;
    holder = undefined;
    stop();
  };
  return {
    onPointerDown: ({ button, pointerId, currentTarget }: PointerEvent) => {
      if (button !== 0 || isHeldByFinger(currentTarget)) return;
      currentTarget.setPointerCapture(pointerId);
      begin(pointerId);
    },
    // The last event of a pointer, however it was released.
    onLostPointerCapture: ({ pointerId }: PointerEvent) => end(pointerId),
    // Prevents the click after the touch: it would press whatever has appeared under the finger.
    onTouchEnd: (event: TouchEvent) => event.preventDefault(),
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== ' ') return;
      event.preventDefault();
      if (!event.repeat && !isHeldByFinger(event.currentTarget)) begin('space');
    },
    onKeyUp: ({ key }: KeyboardEvent) => key === ' ' && end('space'),
    onBlur: () => end('space'),
  } as object;
};
