import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { IconButton } from '../IconButton';
import { Colors, CommonStyles } from '../theme';

type Props = Pick<ComponentProps<typeof IconButton>, 'disabled' | 'onPress' | 'style'>;

/** The button on a map that moves the map to the user's position. `style` sets where the button is. */
export const LocateButton = ({ style, ...button }: Props) => (
  <IconButton
    {...button}
    icon={LocateFixed}
    label="Show where I am"
    size={26}
    style={[styles.button, style]}
  />
);

const styles = StyleSheet.create({
  button: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    width: 52,
    height: 52,
    borderRadius: 26,
    backgroundColor: Colors.WHITE,
  },
});
