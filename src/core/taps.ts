import { observable } from './observable';

/** The second tap of a double tap comes within that time. */
const QUICK = 400;

/** In points, from the window's edges. */
export interface Place {
  x: number;
  y: number;
}

interface Tap {
  time: number;
  /** Keys press at none. */
  place?: Place;
  control?: object;
}

/** Whether a second tap does nothing for a moment, and where; after a key it is a second key. */
export const taps = observable({ areIgnored: false, place: undefined as Place | undefined });

const none: Tap = { time: Number.NEGATIVE_INFINITY };
let last = none;
let timer: ReturnType<typeof setTimeout> | undefined;

export const noteTap = (place?: Place, control?: object): void => {
  last = { time: performance.now(), place, control };
};

export const forgetTap = (): void => {
  last = none;
};

/**
 * For a moment taps do nothing: they were meant for what has just gone, and would land on what it has uncovered.
 * What went by "back" or by itself, and not `within` that time after a tap, leaves no second tap behind.
 */
export function ignoreSecondTap(within = QUICK): void {
  if (performance.now() - last.time >= within) return;
  clearTimeout(timer);
  timer = setTimeout(() => taps.set({ areIgnored: false }), QUICK);
  taps.set({ areIgnored: true, place: last.place });
}

/** Who has moved on means what comes next. */
export function moveOn(): void {
  forgetTap();
  taps.set({ areIgnored: false });
}

type Area = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

/** For a control that comes: the tap before wasn't meant for it if it does so beneath the finger. */
export function noteArrival(areaOf: () => Area | undefined): void {
  const { time, place } = last;
  if (!place || performance.now() - time >= QUICK) return;
  const { x, y } = place;
  const area = areaOf();
  if (area && x >= area.left && x <= area.right && y >= area.top && y <= area.bottom) ignoreSecondTap();
}

/** For a control that goes: what takes its place wasn't meant. The focus leads who works by keyboard. */
export function noteDeparture(control: object): void {
  if (last.place && last.control === control) ignoreSecondTap();
}
