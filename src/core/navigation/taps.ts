import { observable } from '../observable';

/** In milliseconds: the longest time between the two taps of a double tap. */
const QUICK = 400;

/** A position in points, from the top left corner of the window. */
export interface Place {
  x: number;
  y: number;
}

interface Tap {
  time: number;
  /** Missing for a key press. */
  place?: Place;
  control?: object;
}

/** Whether a second tap is ignored at the moment, and where. Without a place, key presses are ignored. */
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
 * Ignores taps for a moment after the screen has changed: the second tap of a double tap would hit something
 * new. If the last tap is older than `within`, it didn't cause the change, and nothing is ignored.
 */
export function ignoreSecondTap(within = QUICK): void {
  if (performance.now() - last.time >= within) return;
  clearTimeout(timer);
  timer = setTimeout(() => taps.set({ areIgnored: false }), QUICK);
  taps.set({ areIgnored: true, place: last.place });
}

/** Accepts taps again, because the user has done something else since the last tap. */
export function acceptTaps(): void {
  forgetTap();
  taps.set({ areIgnored: false });
}

type Area = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

/** Called when a control appears. If it appears where the user just tapped, a second tap isn't meant for it. */
export function onControlAppear(areaOf: () => Area | undefined): void {
  const { time, place } = last;
  if (!place || performance.now() - time >= QUICK) return;
  const { x, y } = place;
  const area = areaOf();
  if (area && x >= area.left && x <= area.right && y >= area.top && y <= area.bottom) ignoreSecondTap();
}

/**
 * Called when a control disappears. If it was just tapped, a second tap isn't meant for what takes its place.
 * After a key press nothing is ignored: the focus shows what the next one will press.
 */
export function onControlDisappear(control: object): void {
  if (last.place && last.control === control) ignoreSecondTap();
}
