import { Touchable, type TouchableProps } from './Touchable';

/** The keyboard and screen readers skip the area: they reach the button or field inside it. */
const silent: TouchableProps = { role: undefined, accessible: false, tabIndex: -1 };

/** Surrounds a button or field and reacts to taps that miss it, so that the whole area works as one. */
export const TapArea = (area: Pick<TouchableProps, 'onPress' | 'style' | 'children'>) => (
  <Touchable {...silent} {...area} />
);
