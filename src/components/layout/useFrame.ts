import { Dimensions, useWindowDimensions } from 'react-native';

/** In a browser's window and on a tablet the application stands in the middle, as wide as a large phone. */
const WIDEST = 480;

interface Size {
  width: number;
  height: number;
}

const within = ({ width, height }: Size): Size => ({ width: Math.min(width, WIDEST), height });

/** For what has to be known before anything is drawn. */
export const getFrame = (): Size => within(Dimensions.get('window'));

/** The size of the application. Whoever lays something out asks for this, never for the window. */
export const useFrame = (): Size => within(useWindowDimensions());
