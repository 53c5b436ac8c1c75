import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The height of the screen that the notice cards were drawn on. */
const DRAWN_HEIGHT = 680;

/** Text sizes that grow with the usable height of the screen. */
export function useScaledSize(): (size: number) => number {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const scale = (height - top - bottom) / DRAWN_HEIGHT;
  return size => Math.round(size * scale);
}
