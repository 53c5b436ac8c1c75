import { useWindowDimensions } from 'react-native';

/** The least width of one of `count` tabs: up to three share the window, more are scrolled. */
export function useTabWidth(count: number): number {
  const { width } = useWindowDimensions();
  return width / Math.min(Math.max(count, 1), 3);
}
