import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

interface Props {
  label: string;
  onPress: () => void;
}

/** A round button that floats over a list and opens the form to publish something. */
export function CreateButton(button: Props) {
  const { color_main_hex } = useApp().business;
  return (
    <IconButton
      {...button}
      icon={Plus}
      size={28}
      color={Colors.WHITE}
      style={[styles.button, { backgroundColor: color_main_hex }]}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    right: 10,
    bottom: 20,
    width: 50,
    height: 50,
    borderRadius: 25,
  },
});
