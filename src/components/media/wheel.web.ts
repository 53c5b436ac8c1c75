import type { listenForWheel as native } from './wheel';

/** Tells each turn of the mouse's wheel, and each pinch on a touchpad, with its place from the middle. */
export const listenForWheel: typeof native = (frame, turn) => {
  const element = frame as unknown as HTMLElement | null;
  const handle = (event: WheelEvent) => {
    if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    // Else the browser would enlarge the whole page. React's own listeners can't prevent it.
    event.preventDefault();
    const { left, top, width, height } = (event.currentTarget as HTMLElement).getBoundingClientRect();
    turn(Math.exp(-event.deltaY / (event.ctrlKey ? 100 : 400)), {
      x: event.clientX - left - width / 2,
      y: event.clientY - top - height / 2,
    });
  };
  element?.addEventListener('wheel', handle, { passive: false });
  return () => element?.removeEventListener('wheel', handle);
};
