import { StatusBar } from 'expo-status-bar';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textOn } from '#/core/colors';
import { Colors } from '../theme';

/**
 * The phone's clock and battery stand on this colour, "#rrggbb", and are light or dark accordingly. Whoever lies below
 * something else has no say in it.
 */
export function StatusIcons({ on }: { on: string }) {
  const { top } = useSafeAreaInsets();
  return top > 0 && <StatusBar style={textOn(on) === Colors.WHITE ? 'light' : 'dark'} />;
}
