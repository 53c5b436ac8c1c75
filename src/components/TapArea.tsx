import { StyleSheet } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

/**
 * Lies over what looks like one target with its button, and below the button itself: a finger that lands beside it
 * means the same. By keyboard and for screen readers there is the button alone.
 */
export const TapArea = ({ onPress }: Pick<TouchableProps, 'onPress'>) => (
  <Touchable aria-hidden tabIndex={-1} onPress={onPress} style={StyleSheet.absoluteFill} />
);
