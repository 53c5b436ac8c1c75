import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { benefits } from '../benefits';

/** Lists the benefits of a premium membership, with a button to get one. */
export default function ComparePremium() {
  const { selectedCountry } = useApp();
  return (
    <Screen
      title="What does Premium get you"
      onBack={null}
      scrolls
      contentStyle={styles.page}
      footer={
        <>
          <View style={styles.offer}>
            <Button
              label="UPGRADE TO PREMIUM"
              kind="accent"
              icon={PremiumShield}
              onPress={() => router.open('premiumSubscription')}
              style={styles.upgrade}
            />
            <Text
              style={styles.price}
            >{`${selectedCountry?.currency_symbol ?? ''}360.00 — Paid annually.`}</Text>
          </View>
          <FooterClose />
        </>
      }
    >
      {benefits.map(({ heading, details }, index) => (
        <View key={heading} style={styles.benefit}>
          <Text role="heading" style={styles.heading}>{`${index + 1}. ${heading}`}</Text>
          {details.split('\n').map(detail => (
            <View key={detail} style={styles.detail}>
              <View style={styles.bullet} />
              <Text style={styles.text}>{detail}</Text>
            </View>
          ))}
        </View>
      ))}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 24, padding: 20 },
  benefit: { gap: 6 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16, lineHeight: 22 },
  detail: { flexDirection: 'row', gap: 10, paddingLeft: 6 },
  bullet: { width: 5, height: 5, marginTop: 8, borderRadius: 3, backgroundColor: Colors.ACCENT_DARK },
  text: { flex: 1, fontSize: 15, lineHeight: 21 },
  // Ends above the raised button of the bar.
  offer: { ...CommonStyles.iosShadow, gap: 4, padding: 12, paddingBottom: 22, backgroundColor: Colors.WHITE },
  upgrade: { minWidth: 220, alignSelf: 'center' },
  price: { fontSize: 13, textAlign: 'center' },
});
