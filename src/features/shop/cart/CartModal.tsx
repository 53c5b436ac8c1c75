import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { List } from '#/components/lists/List';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { textOf } from '#/core/read';
import { useSubmit } from '#/core/useSubmit';
import type { CartLine, DeliveryRoute } from '../records';
import { usePrice } from '../usePrice';
import type { Cart, CartState } from './Cart';

interface Props {
  cart: Cart;
  held: CartState;
  area: DeliveryRoute | null;
  /** Names the step that follows. */
  next: string;
  onNext: () => void;
  /** Resolves with true once the line is open. */
  onEdit: (line: CartLine) => Promise<boolean | undefined>;
  /** A line is being looked up. */
  isBusy: boolean;
  onClose: () => void;
}

/** What is in the cart. Each line can be changed or taken out. */
export function CartModal({ cart, held, area, next, onNext, onEdit, isBusy, onClose }: Props) {
  const [write, isWriting] = useSubmit((change: () => Promise<boolean>) => change());
  const { cart: lines, total, item_count } = held;
  const edit = async (line: CartLine) => {
    if (await onEdit(line)) onClose();
  };
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Your Cart"
      isBusy={isWriting || isBusy}
      footer={
        <>
          <View style={styles.totals}>
            <Total label="Total items in cart:" value={item_count} />
            <Total label="Total cost:" value={textOf(total)} />
            <Total
              label="Delivery cost:"
              value={area ? textOf(area.amount) : 'Will be added in the next step'}
            />
            <Button
              label="CLEAR MY CART"
              kind="plain"
              color={Colors.ERROR}
              icon={ShoppingCart}
              small
              disabled={!lines.length}
              onPress={() => write(cart.clear)}
            />
          </View>
          <FooterButton
            label={next}
            disabled={!lines.length}
            onPress={() => {
              onClose();
              onNext();
            }}
          />
        </>
      }
    >
      <Text style={styles.caption}>Your selected items</Text>
      <List
        data={lines}
        keyOf={({ key }) => key}
        renderRow={line => (
          <Line line={line} onEdit={() => edit(line)} onRemove={() => write(() => cart.remove(line.key))} />
        )}
      />
    </ModalScreen>
  );
}

const Total = ({ label, value }: { label: string; value: string | number }) => (
  <View style={styles.total}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

interface LineProps {
  line: CartLine;
  onEdit: () => void;
  onRemove: () => void;
}

function Line({ line: { name, quantity, amount }, onEdit, onRemove }: LineProps) {
  const price = usePrice();
  return (
    <View style={styles.line}>
      <View style={styles.texts}>
        <ListRow title={name} detail={`${quantity}x   ${price(amount)}`} onPress={onEdit} />
      </View>
      <Button
        label="REMOVE"
        aria-label={`Remove ${name}`}
        kind="plain"
        color={Colors.ERROR}
        onPress={onRemove}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  caption: { padding: 12, fontSize: 15, textAlign: 'center' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  texts: { flex: 1 },
  totals: { paddingHorizontal: 16, paddingTop: 10, backgroundColor: Colors.GREY_1 },
  total: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  label: { fontSize: 14, lineHeight: 21 },
  value: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 14, lineHeight: 21, textAlign: 'right' },
});
