import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/Dialog';
import { IconButton } from '#/components/IconButton';
import { Colors } from '#/components/theme';
import { playSound } from '#/device/sounds';
import { CoinShower } from './CoinShower';

const CLOSE_APPEARS_AFTER = 6000;
/** Half of the button shows from the start, except on iPhones. */
const HIDDEN_PART = Platform.OS === 'ios' ? 44 : 22;

/** Celebrates coins that the user has won. */
export function YouGotQuerl({ handleShowYouGotQuerl }: { handleShowYouGotQuerl: (show: boolean) => void }) {
  const { bottom } = useSafeAreaInsets();
  const [offset] = useState(() => new Animated.Value(HIDDEN_PART));
  const close = () => handleShowYouGotQuerl(false);

  useEffect(() => {
    playSound('yougotquerls');
    const slide = Animated.timing(offset, {
      toValue: -70 - bottom,
      delay: CLOSE_APPEARS_AFTER,
      duration: 300,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start();
    return () => slide.stop();
  }, [offset, bottom]);

  return (
    <Dialog label="You got Querl$" onClose={close} style={styles.layer}>
      <CoinShower />
      <Animated.View style={[styles.close, { transform: [{ translateY: offset }] }]}>
        <IconButton icon={X} label="Close" size={40} color={Colors.WHITE} onPress={close} />
      </Animated.View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  layer: { backgroundColor: '#505050', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  close: { position: 'absolute', bottom: 0 },
});
