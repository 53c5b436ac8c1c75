import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFrame } from './useFrame';

/** The screen height that the notice cards were designed for. */
const DRAWN_HEIGHT = 680;

/** The smallest factor: in low windows the text has to stay readable. */
const LEAST = 0.85;

/** Text sizes that grow with the usable height of the screen. */
export function useScaledSize(): (size: number) => number {
  const { height } = useFrame();
  const { top, bottom } = useSafeAreaInsets();
  const scale = Math.max(LEAST, (height - top - bottom) / DRAWN_HEIGHT);
  return size => Math.round(size * scale);
}
