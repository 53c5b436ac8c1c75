import { StatusBar } from 'expo-status-bar';
import { textOn } from '#/core/colors';
import { Colors } from '../theme';

/** The phone's clock and battery stand on this colour, "#rrggbb", and are light or dark accordingly. */
export function StatusIcons({ on }: { on: string }) {
  return <StatusBar style={textOn(on) === Colors.WHITE ? 'light' : 'dark'} />;
}
