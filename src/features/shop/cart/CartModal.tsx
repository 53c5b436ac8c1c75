import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { EmptyPage } from '#/components/lists/EmptyList';
import { List } from '#/components/lists/List';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { textOf } from '#/core/platform/read';
import { usePrice } from '#/core/user/usePrice';
import type { Delivery } from '../delivery/rules';
import type { CartLine } from '../records';
import type { Cart, CartState } from './Cart';
import type { Order } from './order';

interface Props {
  cart: Cart;
  cartState: CartState;
  delivery: Pick<Delivery, 'option' | 'area'>;
  /** The label of the button for the next step. */
  next: string;
  onNext: () => void;
  /** Turns a line of the cart back into an order; undefined if its product can't be loaded. */
  getOrder: (line: CartLine) => Promise<Order | undefined>;
  onEdit: (order: Order) => void;
  onClose: () => void;
}

/** The contents of the cart. Each line can be edited or removed. */
export function CartModal({ cart, cartState, delivery, next, onNext, getOrder, onEdit, onClose }: Props) {
  const isStillHere = useStillHere();
  const [write, isWriting] = useSubmit((change: () => Promise<boolean>) => change());
  const [edit, isFinding] = useSubmit(async (line: CartLine) => {
    const order = await getOrder(line);
    if (!order || !isStillHere()) return;
    onClose();
    onEdit(order);
  });
  const { status, cart: lines, total, item_count } = cartState;
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Your Cart"
      isBusy={isWriting || isFinding}
      footer={
        status === 'ready' && (
          <>
            <View style={styles.totals}>
              <Total label="Total items in cart:" value={item_count} />
              <Total label="Total cost:" value={textOf(total)} />
              <Total label="Delivery cost:" value={feeOf(delivery)} />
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
        )
      }
    >
      <Loaded record={{ status, data: lines, reload: cart.read }}>
        {() => (
          <>
            <Text style={styles.caption}>Your selected items</Text>
            <List
              data={lines}
              keyOf={({ key }) => key}
              ListEmptyComponent={<EmptyPage text="There is nothing in your cart" />}
              renderRow={line => (
                <Line
                  line={line}
                  onEdit={() => edit(line)}
                  onRemove={() => write(() => cart.remove(line.key))}
                />
              )}
            />
          </>
        )}
      </Loaded>
    </ModalScreen>
  );
}

function feeOf({ option, area }: Props['delivery']): string {
  if (option === 'COLLECT') return 'FREE';
  return area ? textOf(area.amount) : 'Will be added in the next step';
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
  // Lets the bottom border of the text overlap that of the whole row.
  texts: { flex: 1, marginBottom: -1 },
  totals: { paddingHorizontal: 16, paddingTop: 10, backgroundColor: Colors.GREY_1 },
  total: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  label: { fontSize: 14, lineHeight: 21 },
  value: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 14, lineHeight: 21, textAlign: 'right' },
});
