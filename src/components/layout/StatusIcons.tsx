import { StatusBar } from 'expo-status-bar';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textOn } from '#/core/formats/colors';
import { Colors } from '../theme';

/**
 * Makes the phone's status icons (clock, battery) light or dark, to suit the colour behind them, "#rrggbb". Without
 * effect where the content doesn't reach the top of the screen.
 */
export function StatusIcons({ on }: { on: string }) {
  const { top } = useSafeAreaInsets();
  return top > 0 && <StatusBar style={textOn(on) === Colors.WHITE ? 'light' : 'dark'} />;
}
