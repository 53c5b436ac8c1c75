// Nothing uses this yet.
import { getFrame } from './useFrame';

/** The minimum width of one of `count` tabs: up to three share the whole width, more of them scroll. */
export const getTabWidth = (count: number, frameWidth = getFrame().width): number =>
  frameWidth / Math.min(Math.max(count, 1), 3);
