import Plus from 'lucide-react-native/icons/plus';
import { Animated, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useEntrance } from '#/components/layout/useEntrance';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { textOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { Cart, CartState } from './Cart';

interface Props {
  cart: Cart;
  cartState: CartState;
  /** Lines of text below the number of items. */
  costs: string[];
  onShow: () => void;
}

/** A summary of the cart in a bar below the page. The bar keeps its height while the cart is loading. */
export function CartBar({ cart, cartState, costs, onShow }: Props) {
  const { color_main_hex } = useApp().business;
  if (useKeyboardShown()) return null;
  const { status, cart: lines, item_count } = cartState;
  return (
    <View style={styles.bar}>
      {status === 'loading' && <Waiting />}
      {status === 'failed' && (
        <>
          <Text style={styles.line}>Your cart can't be shown.</Text>
          <Button label="TRY AGAIN" kind="outline" small onPress={cart.read} />
        </>
      )}
      {status === 'ready' && !lines.length && (
        <View style={styles.hint}>
          <Text style={styles.line}>Your cart is empty. Tap the </Text>
          <Plus size={16} color={color_main_hex} />
          <Text style={styles.line}> to add items.</Text>
        </View>
      )}
      {status === 'ready' && lines.length > 0 && (
        <>
          <View aria-live="polite" style={styles.texts}>
            <Text style={[styles.line, styles.count]}>Total items: {item_count}</Text>
            {costs.map(cost => (
              <Text key={cost} style={styles.line}>
                {cost}
              </Text>
            ))}
          </View>
          <Button label="SHOW CART" kind="outline" color={color_main_hex} small onPress={onShow} />
        </>
      )}
    </View>
  );
}

/** Fades in late, because the cart mostly loads faster than that. A change that hangs may delay it by 15 seconds. */
function Waiting() {
  const opacity = useEntrance(200, 500);
  return (
    <Animated.View style={{ opacity }}>
      <Text style={styles.line}>Loading your cart...</Text>
    </Animated.View>
  );
}

/** The total as the platform sends it, with or without a currency. */
export const costLine = ({ total }: CartState, symbol = '') => `Total cost: ${symbol}${textOf(total)}`;

const styles = StyleSheet.create({
  bar: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 6,
    backgroundColor: Colors.GREY_1,
  },
  hint: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  line: { fontSize: 14, lineHeight: 20 },
  count: CommonStyles.heeboMedium,
});
