import { Touchable, type TouchableProps } from './Touchable';

/** By keyboard and for screen readers there is the button alone. */
const silent: TouchableProps = { role: undefined, accessible: false, tabIndex: -1 };

/** Around what looks like one target with its button: a finger that lands beside the button means the same. */
export const TapArea = (area: Pick<TouchableProps, 'onPress' | 'style' | 'children'>) => (
  <Touchable {...silent} {...area} />
);
