import Droplet from 'lucide-react-native/icons/droplet';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import SatelliteDish from 'lucide-react-native/icons/satellite-dish';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Zap from 'lucide-react-native/icons/zap';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';

const services = [
  { label: 'Airtime &\nData', icon: Smartphone, scene: 'airtimeAndData' },
  { label: 'Electricity', icon: Zap, scene: 'electricity' },
  { label: 'DStv', icon: SatelliteDish, scene: 'dstv' },
  { label: 'Water', icon: Droplet, scene: 'water' },
] as const;

/** The menu of all kinds of bills. */
export default function Buy() {
  return (
    <Screen title="Buy" plain onBack={null} scrolls footer={<FooterClose />}>
      <View style={styles.band}>
        <ReceiptText size={44} color={Colors.WHITE} strokeWidth={1.5} />
      </View>
      <View style={styles.services}>
        {services.map(({ label, icon: Picture, scene }) => (
          <Touchable
            key={scene}
            aria-label={label.replace('\n', ' ')}
            onPress={() => router.open(scene)}
            style={styles.service}
          >
            <View style={styles.picture}>
              <Picture size={44} color={Colors.PRIMARY_COLOR} strokeWidth={1.5} />
            </View>
            <Text style={styles.label}>{label}</Text>
          </Touchable>
        ))}
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  band: {
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.PRIMARY_COLOR,
  },
  services: {
    width: '100%',
    maxWidth: 340,
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 20,
    padding: 20,
  },
  service: { width: '50%', alignItems: 'center', gap: 8 },
  picture: {
    ...CommonStyles.iosShadow,
    width: 92,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.WHITE,
  },
  label: { ...CommonStyles.heeboMedium, fontSize: 14, lineHeight: 19, textAlign: 'center' },
});
