import { ScrollView, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { router } from '#/core/navigation/router';
import type { BusinessTheme } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { PremiumShield } from '../artwork/PremiumShield';
import { Button } from '../Button';
import { ModalScreen } from '../dialogs/ModalScreen';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

const benefits = [
  {
    heading: 'Never pay for listings ever again',
    body: 'As a Premium Velmo, you can list as many classifieds as you want every month. For free velmo!',
  },
  {
    heading: 'Scratch for Premium Prizes',
    body: 'Get Premium WIN Games every time you buy or pay. Stand a chance to Rubgems like weekend getaways, smartphones & up to 100k Querl$! Prizes added daily.',
  },
  {
    heading: 'Earn More Querl$ on Everything',
    body: [
      '4,5% - Querl$-back on takeout orders.',
      '8% - Querl$-back on airtime.',
      '9-20% - Querl$-back on Grab & Gift Vouchers and retail purchases.',
      '20-30% - Querl$-back on accommodation & activity bookings.',
    ].join('\n'),
  },
  {
    heading: 'Protection During Emergencies',
    body: 'Get the ability to trigger an SOS Alert and get help from Medical Gurus on standby 24/7.',
  },
  {
    heading: 'Personal Travel & Trade Assistance',
    body: 'Chat With Velmo and let us arrange your bookings, negotiate awesome deals and maybe the occasional freebie.',
  },
];

const examplesIn = (currency: string) => [
  {
    story: `A family of 4 goes on a weekend holiday and pays ${currency} 600 per person for 2 nights, that's = ${currency} 4800. If the booking was made on a Premium account, they'd get 30% Querl$-back.`,
    result: `You'd earn 14 400 Querl$ (Saving ${currency} 1440).`,
  },
  {
    story: `Your tyres are all old and treadless. New ones will cost ${currency} 1500 each, that's = ${currency} 6000. Buying your tyres as a Premium Velmo gets you 30% Querl$-back.`,
    result: `You'd earn 18 000 Querl$ (Saving ${currency} 1800).`,
  },
];

interface Props {
  business: BusinessTheme;
  showGoPremium?: boolean;
  /** Called with false to close. */
  handleShowGoPremium: (show: boolean) => void;
}

/** Promotes the premium membership and leads to where it is bought. */
export function GoPremiumUpgrade({ business, showGoPremium = true, handleShowGoPremium }: Props) {
  const { selectedCountry } = useApp();
  const color = business.color_main_hex;
  const close = () => handleShowGoPremium(false);
  const buy = () => {
    close();
    router.open('subscriptions');
  };
  return (
    <ModalScreen visible={showGoPremium} onClose={close} title="Become a Premium Velmo" plain>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.logo}>
          <PremiumShield size={88} color={Colors.ACCENT_DARK} />
        </View>
        <Text style={styles.slogan}>Save, Earn, Get & Win Premium Querl$!</Text>
        {benefits.map(({ heading, body }, index) => (
          <View key={heading} style={styles.benefit}>
            <View style={[styles.number, { backgroundColor: color }]}>
              <Text style={styles.digit}>{index + 1}</Text>
            </View>
            <View style={styles.texts}>
              <Text style={styles.heading}>{heading}</Text>
              <Text style={styles.text}>{body}</Text>
            </View>
          </View>
        ))}
        <Svg width="100%" height={48} viewBox="0 0 100 48" preserveAspectRatio="none">
          <Path d="M0 48L100 0V48Z" fill={Colors.BLACK} />
        </Svg>
        <View style={styles.examples}>
          <Text style={[styles.examplesTitle, styles.white]}>
            Here are some real-world examples of how being a Premium Velmo Adds Querl$ To Your Day!
          </Text>
          {examplesIn(selectedCountry?.currency_symbol ?? '').map(({ story, result }) => (
            <View key={result} style={styles.example}>
              <Text style={[styles.text, styles.white]}>{story}</Text>
              <Text style={[styles.heading, styles.white, styles.result, { borderColor: color }]}>
                {result}
              </Text>
            </View>
          ))}
        </View>
      </ScrollView>
      <Button
        label="BECOME A PREMIUM VELMO"
        kind="primary"
        onPress={buy}
        icon={PremiumShield}
        style={styles.buy}
      />
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingTop: 24 },
  logo: { alignItems: 'center' },
  slogan: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center', margin: 16 },
  benefit: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, marginBottom: 20 },
  number: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  digit: { ...CommonStyles.heeboBold, fontSize: 18, color: Colors.WHITE },
  texts: { flex: 1, gap: 4 },
  heading: { ...CommonStyles.heeboMedium, fontSize: 16 },
  text: { fontSize: 14, lineHeight: 20 },
  white: { color: Colors.WHITE },
  examples: {
    flexGrow: 1,
    gap: 24,
    padding: 16,
    // Leaves room for the button that floats above the end of the page.
    paddingBottom: 88,
    backgroundColor: Colors.BLACK,
  },
  examplesTitle: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center' },
  example: { gap: 8 },
  result: { alignSelf: 'flex-start', borderBottomWidth: 3, paddingBottom: 4 },
  buy: { position: 'absolute', bottom: 12, minWidth: '80%', maxWidth: '96%', alignSelf: 'center' },
});
