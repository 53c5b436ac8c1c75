import type { View } from 'react-native';

type Turn = (factor: number, at: { x: number; y: number }) => void;

/** Phones have no wheel. */
export const listenForWheel =
  (_frame: View | null, _turn: Turn): (() => void) =>
  () => {};
