import { LinearGradient } from 'expo-linear-gradient';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Banknote from 'lucide-react-native/icons/banknote';
import Coins from 'lucide-react-native/icons/coins';
import CreditCard from 'lucide-react-native/icons/credit-card';
import Landmark from 'lucide-react-native/icons/landmark';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { TapArea } from '#/components/TapArea';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { goBack } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { getBuyMethods } from '../coins/requests';

const benefits = [
  '• Get Querl$-back when you pay with Querl$.',
  '• Premium Members get up to 3% Querl$-back on direct Payments @ any Velmo Business.',
].join('\n');

const buyWithCard = () => router.open('BuyQuerlWithCards');

/** Explains the benefits of coins and the ways to buy them. */
export default function BuyQuerl() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { data: methods, status, reload } = useLoad(() => dispatch(getBuyMethods(token)));
  return (
    <Screen header={<Cover />}>
      <ScrollView contentContainerStyle={styles.page}>
        <Text role="heading" style={styles.title}>
          Querl$ all day long!
        </Text>
        <Text style={styles.text}>{benefits}</Text>
        <Text style={styles.heading}>HERE’S HOW YOU CAN BUY QUERL$</Text>
        {status === 'failed' && <TryAgain onPress={reload} />}
        <TapArea onPress={buyWithCard} style={styles.card}>
          <View style={styles.line}>
            <CreditCard size={30} color={Colors.ACCENT} />
            <View style={styles.texts}>
              <Text style={styles.cardName}>CARD</Text>
              <Text style={styles.onDark}>Quick, Easy & Instant</Text>
            </View>
          </View>
          <Text style={styles.onDark}>{termsOf(methods?.card)}</Text>
          <Button label="BUY NOW" kind="accent" icon={ArrowRight} onPress={buyWithCard} />
        </TapArea>
        <View style={styles.line}>
          <Landmark size={28} color={Colors.PRIMARY_COLOR} />
          <Banknote size={28} color={Colors.PRIMARY_COLOR} />
          <Text style={[styles.name, styles.texts]}>EFT & Cash</Text>
        </View>
        {Boolean(methods?.other.length) && (
          <View role="list" style={styles.others}>
            {methods?.other.map(({ name, message, ...method }) => (
              <View key={name} role="listitem" aria-label={name} style={styles.other}>
                <Text style={styles.name}>{name}</Text>
                <Text style={styles.text}>{`${termsOf(method)}\n${message}`}</Text>
              </View>
            ))}
          </View>
        )}
      </ScrollView>
    </Screen>
  );
}

/** Shows only the labels until the response arrives. */
const termsOf = (method?: { cost: string; processing_time: string }) =>
  `Cost ${method?.cost ?? ''}\nProcessing Time: ${method?.processing_time ?? ''}`;

function Cover() {
  const { top } = useSafeAreaInsets();
  const { business } = useApp();
  return (
    <LinearGradient colors={[business.color_main_hex, Colors.FOOTER]} style={styles.cover}>
      <StatusIcons on={business.color_main_hex} />
      <Coins size={120} color={Colors.ACCENT} strokeWidth={1.2} />
      <IconButton
        icon={ArrowLeft}
        label="Back"
        color={Colors.WHITE}
        onPress={goBack}
        style={[styles.back, { top: top + 6 }]}
      />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  cover: { height: 300, flexShrink: 1, minHeight: 120, alignItems: 'center', justifyContent: 'center' },
  back: { position: 'absolute', left: 4 },
  page: { gap: 14, padding: 20 },
  title: { ...CommonStyles.dimboRegular, fontSize: 30, lineHeight: 34 },
  heading: { ...CommonStyles.heeboBold, marginTop: 8, fontSize: 16 },
  text: { fontSize: 15, lineHeight: 22, color: Colors.GREY_3 },
  card: { gap: 12, padding: 16, borderRadius: 14, backgroundColor: Colors.FOOTER },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  cardName: { ...CommonStyles.heeboBold, fontSize: 17, color: Colors.WHITE },
  onDark: { fontSize: 15, lineHeight: 22, color: Colors.WHITE },
  name: { ...CommonStyles.heeboMedium, fontSize: 16 },
  others: { gap: 14 },
  other: { gap: 2, padding: 14, borderRadius: 12, backgroundColor: Colors.GREY_1 },
});
