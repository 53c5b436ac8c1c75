import { observable } from './observable';

/** The second tap of a double tap comes within that time. */
const QUICK = 400;

/** Whether taps do nothing for a moment. */
export const taps = observable({ areIgnored: false });
let last = Number.NEGATIVE_INFINITY;
let timer: ReturnType<typeof setTimeout> | undefined;

export const noteTap = (): void => {
  last = performance.now();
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
  taps.set({ areIgnored: true });
}
