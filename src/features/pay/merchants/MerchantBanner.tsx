import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { MerchantDetail } from '../records';
import { bandColors } from './bandColors';

/** The merchant that is about to be paid, in its own colours. */
export function MerchantBanner({ merchant }: { merchant: MerchantDetail }) {
  const { business } = useApp();
  return (
    <View style={styles.banner}>
      <LinearGradient
        colors={bandColors(merchant, business.color_main_hex)}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.band}
      >
        <Text numberOfLines={1} style={styles.name}>
          {merchant.name}
        </Text>
      </LinearGradient>
      <Picture
        source={merchant.image_logo_name}
        transformation="c_fill,h_180,w_180"
        subject="business"
        round={LOGO}
        style={styles.logo}
      />
    </View>
  );
}

const LOGO = 96;

const styles = StyleSheet.create({
  banner: { alignItems: 'center', marginHorizontal: -20 },
  band: {
    alignSelf: 'stretch',
    marginTop: LOGO / 2,
    paddingTop: LOGO / 2 + 10,
    paddingBottom: 14,
    paddingHorizontal: 20,
    alignItems: 'center',
  },
  // On white, because the band behind the name may have any colour.
  name: {
    ...CommonStyles.heeboMedium,
    maxWidth: '100%',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: 16,
    backgroundColor: Colors.WHITE,
  },
  logo: {
    position: 'absolute',
    top: 0,
    borderWidth: 4,
    borderColor: Colors.WHITE,
  },
});
