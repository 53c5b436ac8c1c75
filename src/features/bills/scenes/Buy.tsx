import Droplet from 'lucide-react-native/icons/droplet';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import SatelliteDish from 'lucide-react-native/icons/satellite-dish';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Zap from 'lucide-react-native/icons/zap';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { useFrame } from '#/components/layout/useFrame';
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
  const { width, height } = useFrame();
  const tile = { width: width / 4, height: width / 4 };
  return (
    <Screen title="Buy" plain onBack={null} scrolls footer={<FooterClose />}>
      <View style={[styles.band, { height: height * 0.15 }]}>
        <ReceiptText size={height * 0.08} color={Colors.WHITE} strokeWidth={1.5} />
      </View>
      <View style={styles.services}>
        {services.map(({ label, icon: Picture, scene }) => (
          <Touchable
            key={scene}
            aria-label={label.replace('\n', ' ')}
            onPress={() => router.open(scene)}
            style={styles.service}
          >
            <View style={[styles.picture, tile]}>
              <Picture size={width / 9} color={Colors.PRIMARY_COLOR} strokeWidth={1.5} />
            </View>
            <Text style={styles.label}>{label}</Text>
          </Touchable>
        ))}
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.PRIMARY_COLOR },
  services: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 28, paddingVertical: 28 },
  service: { width: '50%', alignItems: 'center', gap: 10 },
  picture: {
    ...CommonStyles.iosShadow,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.WHITE,
  },
  label: { ...CommonStyles.heeboMedium, fontSize: 15, textAlign: 'center' },
});
