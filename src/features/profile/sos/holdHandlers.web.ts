import type { KeyboardEvent, MouseEvent, PointerEvent, TouchEvent } from 'react';
import type { ViewProps } from 'react-native';

/** What began the hold: a finger, by its number, or the space key. Nothing else ends it. */
let holder: number | 'space' | undefined;

const isHeldByFinger = (button: Element) => typeof holder === 'number' && button.hasPointerCapture(holder);

/**
 * The same by finger, mouse and the space key, without the menus and selections that browsers answer a long press with.
 * `stop` runs once for each `start`, wherever the finger is by then.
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
    // The last that is heard of a finger, however it left.
    onLostPointerCapture: ({ pointerId }: PointerEvent) => end(pointerId),
    // No click follows: it would press what has come up beneath the finger.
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
