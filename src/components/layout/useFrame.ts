import { Dimensions, useWindowDimensions } from 'react-native';

/** In a browser window and on a tablet the application is centred, and no wider than a large phone. */
const WIDEST = 480;

interface Size {
  width: number;
  height: number;
}

const within = ({ width, height }: Size): Size => ({ width: Math.min(width, WIDEST), height });

/** The same as `useFrame`, for code outside of components. */
export const getFrame = (): Size => within(Dimensions.get('window'));

/** The size of the application. Use this for layouts, never the size of the window. */
export const useFrame = (): Size => within(useWindowDimensions());
