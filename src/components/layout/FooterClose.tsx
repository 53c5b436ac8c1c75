import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { router } from '#/core/navigation/router';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { useKeyboardShown } from './useKeyboardShown';

interface Props {
  handleModal?: () => void;
  disabled?: boolean;
}

/** The bar at the bottom of a scene or dialog, with a raised close button. Hidden while the keyboard is open. */
export function FooterClose({ handleModal = router.pop, disabled }: Props) {
  const { bottom } = useSafeAreaInsets();
  if (useKeyboardShown()) return null;
  return (
    <View style={[styles.bar, { height: BAR + bottom }]}>
      <Touchable aria-label="Close" disabled={disabled} onPress={() => handleModal()} style={styles.button}>
        <X size={30} color={disabled ? Colors.GREY_2 : Colors.FOOTER} />
      </Touchable>
    </View>
  );
}

/** Large enough to cover the main scene's footer and its raised button. */
const BAR = 60;
const BUTTON = 66;
/** How far the button rises above the bar and covers the content. So a page that scrolls ends with an empty space. */
export const RAISED = 16;

const styles = StyleSheet.create({
  bar: { alignItems: 'center', backgroundColor: Colors.FOOTER, boxShadow: '0px -2px 8px #00000033' },
  button: {
    marginTop: -RAISED,
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    borderWidth: 8,
    borderColor: Colors.FOOTER,
    backgroundColor: Colors.WHITE,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
