import { observable } from './observable';

/** The second tap of a double tap comes within that time. */
const QUICK = 400;

/** In points, from the window's edges. */
export interface Place {
  pageX: number;
  pageY: number;
}

/** Whether a second tap does nothing for a moment, and where; keys press at no place. */
export const taps = observable({ areIgnored: false, place: undefined as Place | undefined });
let last = Number.NEGATIVE_INFINITY;
let place: Place | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

export const noteTap = (tapped?: Place): void => {
  last = performance.now();
  place = tapped;
};

export const forgetTap = (): void => {
  last = Number.NEGATIVE_INFINITY;
};

/**
 * For a moment taps do nothing: they were meant for what has just gone, and would land on what it has uncovered.
 * What went by "back" or by itself, and not `within` that time after a tap, leaves no second tap behind.
 */
export function ignoreSecondTap(within = QUICK): void {
  if (performance.now() - last >= within) return;
  clearTimeout(timer);
  timer = setTimeout(() => taps.set({ areIgnored: false }), QUICK);
  taps.set({ areIgnored: true, place });
}

/** For a control that comes or goes within a scene, perhaps beneath the finger. Keys are led on by the focus. */
export const moveUnderFinger = (): void => {
  if (place) ignoreSecondTap();
};
