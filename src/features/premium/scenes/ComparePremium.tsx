import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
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
      footer={<FooterClose />}
    >
      {benefits.map(({ heading, details }, index) => (
        <View key={heading}>
          <Text role="heading" style={styles.heading}>{`${index + 1}. ${heading}`}</Text>
          <Text style={styles.details}>{details}</Text>
        </View>
      ))}
      <Button
        label="UPGRADE TO PREMIUM"
        kind="accent"
        icon={PremiumShield}
        onPress={() => router.open('premiumSubscription')}
        style={styles.upgrade}
      />
      <Text style={styles.price}>{`${selectedCountry?.currency_symbol ?? ''}360.00 — Paid annually.`}</Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { paddingVertical: 30 },
  heading: { marginHorizontal: 35, fontSize: 15, lineHeight: 21 },
  details: { marginLeft: 50, marginRight: 35, marginVertical: 10, fontSize: 15, lineHeight: 22 },
  upgrade: { minWidth: 220, minHeight: 56, marginTop: 20, marginBottom: 10, alignSelf: 'center' },
  price: { fontSize: 13, textAlign: 'center' },
});
