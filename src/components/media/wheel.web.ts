import type { listenForWheel as native } from './wheel';

/** Reports each turn of the mouse wheel and pinch on a touchpad. The position counts from the frame's middle. */
export const listenForWheel: typeof native = (frame, turn) => {
  const element = frame as unknown as HTMLElement | null;
  const handle = (event: WheelEvent) => {
    if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    // Otherwise the browser zooms the whole page. React's wheel listeners are passive and can't prevent that.
    event.preventDefault();
    const { left, top, width, height } = (event.currentTarget as HTMLElement).getBoundingClientRect();
    // Browsers set `ctrlKey` for a pinch on a touchpad, whose steps are smaller than those of a wheel.
    turn(Math.exp(-event.deltaY / (event.ctrlKey ? 100 : 400)), {
      x: event.clientX - left - width / 2,
      y: event.clientY - top - height / 2,
    });
  };
  element?.addEventListener('wheel', handle, { passive: false });
  return () => element?.removeEventListener('wheel', handle);
};
