import { Dimensions, Platform, useWindowDimensions } from 'react-native';

/** A browser's window may be wide: the application stands in the middle of it, as wide as a large phone. */
const WIDEST = Platform.OS === 'web' ? 480 : Number.POSITIVE_INFINITY;

interface Size {
  width: number;
  height: number;
}

const within = ({ width, height }: Size): Size => ({ width: Math.min(width, WIDEST), height });

/** For what has to be known before anything is drawn. */
export const getFrame = (): Size => within(Dimensions.get('window'));

/** The size of the application. Whoever lays something out asks for this, never for the window. */
export const useFrame = (): Size => within(useWindowDimensions());
