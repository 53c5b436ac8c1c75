import X from 'lucide-react-native/icons/x';
import { useEffect } from 'react';
import { Animated, Easing, Platform, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/dialogs/Dialog';
import { IconButton } from '#/components/IconButton';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { useEntrance } from '#/components/layout/useEntrance';
import { Colors } from '#/components/theme';
import { playSound } from '#/device/sounds';
import { CoinShower } from './CoinShower';

const GROUND = '#505050';
const CLOSE_APPEARS_AFTER = 6000;
/** Half of the button shows from the start, except on iPhones. */
const HIDDEN_PART = Platform.OS === 'ios' ? 44 : 22;

/** Celebrates coins that the user has won. */
export function YouGotQuerl({ handleShowYouGotQuerl }: { handleShowYouGotQuerl: (show: boolean) => void }) {
  const { bottom } = useSafeAreaInsets();
  const slide = useEntrance(300, CLOSE_APPEARS_AFTER, Easing.linear);
  const translateY = slide.interpolate({ inputRange: [0, 1], outputRange: [HIDDEN_PART, -70 - bottom] });
  const close = () => handleShowYouGotQuerl(false);
  useEffect(() => {
    playSound('yougotquerls');
  }, []);

  return (
    <Dialog label="You got Querl$" onClose={close} style={styles.layer}>
      <StatusIcons on={GROUND} />
      <CoinShower />
      <Animated.View style={[styles.close, { transform: [{ translateY }] }]}>
        <IconButton icon={X} label="Close" size={40} color={Colors.WHITE} onPress={close} />
      </Animated.View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  layer: { backgroundColor: GROUND, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  close: { position: 'absolute', bottom: 0 },
});
