import type { KeyboardEvent, MouseEvent, PointerEvent } from 'react';
import type { ViewProps } from 'react-native';

/** The same by finger, mouse and the space key, without the menus and selections that browsers answer a long press with. */
export const holdHandlers = (start: () => void, stop: () => void): ViewProps =>
  ({
    onPointerDown: (event: PointerEvent) => {
      if (event.button !== 0) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      start();
    },
    onPointerUp: stop,
    onPointerCancel: stop,
    onLostPointerCapture: stop,
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== ' ') return;
      event.preventDefault();
      if (!event.repeat) start();
    },
    onKeyUp: stop,
    onBlur: stop,
  }) as object;
