import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { CreditCard } from '#/components/CreditCard';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { EmptyList } from '#/components/lists/EmptyList';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch, useSlice } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { formatCoins } from '#/core/formats/money';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import type { PaymentMethod } from './records';
import { expiryOf, lastDigits } from './savedCard';
import { getPaymentMethods } from './slices/checkout';

interface Props {
  onSelect: (method: PaymentMethod) => void;
  onClose: () => void;
}

/** Lets the user choose the coins or a saved card to pay with. */
export function PaymentCardSelectionModal({ onSelect, onClose }: Props) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const { paymentMethods, isGetCheckoutPaymentMethodsLoading } = useSlice('checkout');
  const [account] = paymentMethods?.accounts ?? [];
  const cards = paymentMethods?.cards ?? [];
  const color = business.color_main_hex;
  const read = () => void dispatch(getPaymentMethods(token));
  const hasFailed = !paymentMethods && !isGetCheckoutPaymentMethodsLoading;
  useRetryOnReconnect(hasFailed, read);

  const addCard = () => {
    onClose();
    router.open('addCreditCard');
  };
  return (
    <ModalScreen visible onClose={onClose} title="Your Payment Methods" plain>
      <ScrollView contentContainerStyle={styles.body}>
        {(account || cards.length > 0) && <Text style={styles.hint}>Tap on a card to select it</Text>}
        {account && (
          <>
            <Text style={styles.heading}>YOUR VELMO CARDS</Text>
            <Row label="My Querl$" onPress={() => onSelect(account)}>
              <Text style={[styles.name, { color }]}>My Querl$</Text>
              <Text>{formatCoins(account.nad_value)}</Text>
            </Row>
          </>
        )}
        {cards.length > 0 && <Text style={styles.heading}>OTHER CARDS</Text>}
        {cards.map(card => (
          <Row
            key={card.GlobalIdentifier}
            label={`Card ${lastDigits(card)}`}
            onPress={() => onSelect(card)}
            type={card.CardType}
          >
            <Text style={styles.name}>{lastDigits(card)}</Text>
            <Text>{expiryOf(card)}</Text>
            <Text numberOfLines={1}>{card.CardHolderName}</Text>
          </Row>
        ))}
        {!paymentMethods && (hasFailed ? <TryAgain onPress={read} /> : <Loader />)}
        {paymentMethods && !account && !cards.length && <EmptyList text="No cards found" />}
      </ScrollView>
      <Button label="ADD A NEW CARD" kind="primary" icon={Plus} onPress={addCard} style={styles.add} />
    </ModalScreen>
  );
}

interface RowProps {
  label: string;
  type?: number | null;
  onPress: () => void;
  children: ReactNode;
}

function Row({ label, type, onPress, children }: RowProps) {
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.row}>
      <CreditCard type={type} />
      <View style={styles.texts}>{children}</View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // Room for the button that floats over the end of the list.
  body: { padding: 20, paddingBottom: 100, gap: 12 },
  hint: { color: Colors.GREY_2, textAlign: 'center' },
  heading: { ...CommonStyles.heeboBold, color: Colors.ACCENT_DARK, marginTop: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16 },
  add: { position: 'absolute', bottom: 30, alignSelf: 'center' },
});
