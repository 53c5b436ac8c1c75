import { Dimensions, useWindowDimensions } from 'react-native';

/** The least width of one of `count` tabs: up to three share the window, more are scrolled. */
export const getTabWidth = (count: number, windowWidth = Dimensions.get('window').width): number =>
  windowWidth / Math.min(Math.max(count, 1), 3);

/** Follows the window, which may be turned or drawn wider. */
export const useTabWidth = (count: number): number => getTabWidth(count, useWindowDimensions().width);
