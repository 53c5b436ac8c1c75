import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { call, numberOfBusiness } from '../business';
import type { DirectoryBusiness } from '../records';

interface Props {
  business: DirectoryBusiness;
  onChat: () => void;
}

/** The buttons to contact a business. Hidden while the keyboard is open. */
export function ContactBar({ business, onChat }: Props) {
  const { color_main_hex } = useApp().business;
  const { bottom } = useSafeAreaInsets();
  const number = numberOfBusiness(business);
  const buttons = [
    {
      label: 'Call',
      isPale: !number,
      onPress: () => (number ? call(number) : notify.alert('Info', 'Call is not available')),
    },
    { label: 'Chat', onPress: onChat },
    {
      label: 'Bid/Quote',
      onPress: () => router.open('listingQuoteAndBid', { listingDetail: business }),
    },
  ];
  if (useKeyboardShown()) return null;
  return (
    <View style={[styles.bar, { paddingBottom: bottom, backgroundColor: color_main_hex }]}>
      {buttons.map(({ label, isPale, onPress }) => (
        <Touchable key={label} onPress={onPress} style={[styles.button, isPale && styles.pale]}>
          <Text style={[styles.label, isPale && styles.paleLabel]}>{label}</Text>
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 1.5 },
  button: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1.5,
    borderRightColor: Colors.WHITE,
  },
  label: { ...CommonStyles.heeboMedium, fontSize: 15, color: Colors.WHITE },
  pale: { backgroundColor: Colors.GROUND },
  paleLabel: { color: Colors.BLACK },
});
