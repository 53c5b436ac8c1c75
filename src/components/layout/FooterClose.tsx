import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { router } from '#/core/router';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { useKeyboardShown } from './useKeyboardShown';

interface Props {
  handleModal?: () => void;
  disabled?: boolean;
}

/** The bar that ends a full-screen page, with a raised button that closes it. It makes room while the user types. */
export function FooterClose({ handleModal = router.pop, disabled = false }: Props) {
  const { bottom } = useSafeAreaInsets();
  if (useKeyboardShown()) return null;
  return (
    <View style={styles.room}>
      <View style={[styles.bar, { height: BAR + bottom }]}>
        <Touchable aria-label="Close" disabled={disabled} onPress={() => handleModal()} style={styles.button}>
          <X size={30} color={disabled ? Colors.GREY_2 : Colors.FOOTER} />
        </Touchable>
      </View>
    </View>
  );
}

/** Over the main screen they cover its footer and the raised button in it. */
const BAR = 60;
const BUTTON = 66;
const RAISED = 16;

const styles = StyleSheet.create({
  // The content ends above the button: whatever lay under it couldn't be pressed.
  room: { paddingTop: RAISED },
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
