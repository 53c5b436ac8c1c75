import { getFrame } from './useFrame';

/** The least width of one of `count` tabs: up to three share the frame, more are scrolled. */
export const getTabWidth = (count: number, frameWidth = getFrame().width): number =>
  frameWidth / Math.min(Math.max(count, 1), 3);
