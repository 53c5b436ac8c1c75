import { StatusBar } from 'expo-status-bar';

/** By how bright the eye finds it. */
export function isDark(color: string): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16));
  return 0.3 * red + 0.59 * green + 0.11 * blue < 128;
}

/**
 * The phone's clock and battery stand on this colour, "#rrggbb", and are light or dark accordingly. Without it they
 * are dark, as the application's header wants them.
 */
export function StatusIcons({ on }: { on: string }) {
  return <StatusBar style={isDark(on) ? 'light' : 'dark'} />;
}
