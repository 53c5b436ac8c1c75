import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { textOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import type { CheckoutCartRow } from './records';

interface Props {
  cart: CheckoutCartRow[];
  /** The phone, meter or card number that gets the purchase, shown so that users notice a mistake. */
  recipient: string;
}

/** The purchased items, and below them the rewards that premium members get. */
export function CartRows({ cart, recipient }: Props) {
  const bought = cart.filter(({ type }) => type === 'ITEM' || type === 'FEE');
  const rewards = cart.filter(({ type }) => type === 'REWARD');
  return (
    <>
      <Text role="heading" style={styles.heading}>
        Your Cart
      </Text>
      {bought.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: cart rows have no id, and their order never changes
        <CartCard key={index} row={row} recipient={row.type === 'ITEM' ? recipient : ''} />
      ))}
      {rewards.length > 0 && (
        <Text role="heading" style={styles.heading}>
          Premium Members Get
        </Text>
      )}
      {rewards.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: as above
        <RewardCard key={index} row={row} />
      ))}
    </>
  );
}

function CartCard({ row, recipient }: { row: CheckoutCartRow; recipient: string }) {
  const price = usePrice();
  const isNamed = textOf(row.name).includes(recipient);
  return (
    <View style={[styles.card, styles.bought]}>
      <Content
        row={row}
        recipient={isNamed ? '' : recipient}
        color={Colors.GREY_2}
        detail={price(row.amount)}
      />
    </View>
  );
}

function RewardCard({ row }: { row: CheckoutCartRow }) {
  const { business } = useApp();
  return (
    <LinearGradient
      colors={[business.color_secondary_hex, business.color_main_hex]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.card}
    >
      <Content row={row} color={Colors.WHITE} detail={`+ ${row.spend_limit ?? ''}`} />
    </LinearGradient>
  );
}

interface ContentProps {
  row: CheckoutCartRow;
  recipient?: string;
  color: string;
  detail: string;
}

function Content({ row, recipient, color, detail }: ContentProps) {
  return (
    <>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {row.name}
        </Text>
        {Boolean(recipient) && <Text style={styles.recipient}>For {recipient}</Text>}
        <Text numberOfLines={1} style={[styles.detail, { color }]}>
          {detail}
        </Text>
        <Text numberOfLines={1} style={[styles.detail, { color }]}>
          {row.desc}
        </Text>
      </View>
      <Picture
        source={row.image_name}
        transformation="c_fill,h_300,w_300"
        fit="contain"
        style={styles.picture}
      />
    </>
  );
}

const styles = StyleSheet.create({
  heading: { ...CommonStyles.heeboBold, fontSize: 16, marginBottom: 12 },
  card: {
    minHeight: 78,
    marginBottom: 20,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  bought: { borderWidth: 1.5, borderColor: Colors.BLACK, backgroundColor: Colors.WHITE },
  texts: { flex: 1 },
  name: { fontSize: 15 },
  recipient: { ...CommonStyles.heeboMedium, fontSize: 15, lineHeight: 20 },
  detail: { fontSize: 13, lineHeight: 18 },
  picture: { width: 56, height: 56, borderRadius: 6 },
});
