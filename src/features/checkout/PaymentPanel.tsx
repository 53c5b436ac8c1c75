import Coins from 'lucide-react-native/icons/coins';
import Plus from 'lucide-react-native/icons/plus';
import { ActivityIndicator, Animated, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { CreditCard } from '#/components/CreditCard';
import { TapArea } from '#/components/TapArea';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { formatCoins } from '#/core/formats/money';
import { useApp } from '#/core/user/appContext';
import type { PaymentMethod } from './records';
import { isSavedCard, lastDigits } from './savedCard';

interface Props {
  method?: PaymentMethod;
  isLoading: boolean;
  /** Horizontal offset of the panel, from `useShake`. */
  offset: Animated.Value;
  /** Undefined once the purchase is paid. */
  onChoose?: () => void;
}

/** Shows the chosen payment method, or asks for one. */
export function PaymentPanel({ method, isLoading, offset, onChoose }: Props) {
  const { business } = useApp();
  const texts = (
    <>
      <Text style={styles.text}>{method ? 'Your chosen Payment Method' : 'How do you want to pay?'}</Text>
      {method && <Chosen method={method} />}
      {isLoading && !method && <ActivityIndicator color={Colors.WHITE} style={styles.waiting} />}
    </>
  );
  return (
    <Animated.View
      style={[
        styles.panel,
        { backgroundColor: business.color_main_hex, transform: [{ translateX: offset }] },
      ]}
    >
      {onChoose && (method || !isLoading) ? (
        <TapArea onPress={onChoose} style={styles.inside}>
          {texts}
          <Button
            label={method ? 'CHANGE' : 'NO CARD SELECTED, TAP TO ADD'}
            kind="outline"
            icon={method ? undefined : Plus}
            small={!method}
            onPress={onChoose}
            style={!method && styles.add}
          />
        </TapArea>
      ) : (
        <View style={styles.inside}>{texts}</View>
      )}
    </Animated.View>
  );
}

function Chosen({ method }: { method: PaymentMethod }) {
  if (isSavedCard(method))
    return (
      <View style={styles.chosen}>
        <CreditCard type={method.CardType} width={72} />
        <Text style={styles.name}>{lastDigits(method)}</Text>
      </View>
    );
  return (
    <View style={styles.chosen}>
      <Coins size={32} color={Colors.ACCENT} />
      <Text style={styles.name}>{`My Querl$: ${formatCoins(method.nad_value)}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    // Reserves the height of a chosen method, so that the cart below doesn't jump.
    minHeight: 168,
    marginBottom: 24,
    borderRadius: 10,
  },
  inside: { flexGrow: 1, gap: 12, padding: 16, alignItems: 'center', justifyContent: 'center' },
  text: { color: Colors.WHITE },
  chosen: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16, color: Colors.WHITE },
  waiting: { height: 44 },
  // With this padding the long label fits on one line, even on small phones.
  add: { minHeight: 44, paddingHorizontal: 8 },
});
