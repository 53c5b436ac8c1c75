import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Stepper } from '#/components/fields/Stepper';
import { TextInput } from '#/components/fields/TextInput';
import { FooterButton } from '#/components/layout/FooterButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { coverIndex, pictureOf } from '#/core/platform/mediaItem';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import type { CatalogueProduct } from '../records';
import type { Cart } from './Cart';
import { Modifier, Variant } from './OptionGroups';
import { leastOf, missingIn, type Order, quantityProblem } from './order';

interface Props {
  cart: Cart;
  /** The order when the dialog opens. */
  start: Order;
  onClose: () => void;
}

/**
 * Lets the user configure a product. The cart doesn't change before the order is sent. There is no draft on
 * purpose: an old instruction must not be sent with a later order.
 */
export function OrderModal({ cart, start, onClose }: Props) {
  const [order, setOrder] = useState(start);
  const [send] = useState(() => cart.createSender());
  const { product, key, quantity, instruction } = order;
  const { name, description, additional_options, variants, modifiers } = product;
  const missing = missingIn(order);

  const [submit, isSending] = useSubmit(async () => {
    if (await send(order)) onClose();
  });

  const change = (changed: Order, counted = 0) => {
    const limit = quantityProblem(counted);
    if (limit) notify.alert('Error', limit);
    else setOrder(changed);
  };

  const stepper = (
    <View style={styles.quantity}>
      <Stepper
        label={name}
        count={quantity}
        least={leastOf(order)}
        onChange={counted => change({ ...order, quantity: counted }, counted)}
      />
    </View>
  );

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Customise Your Order"
      plain
      scrolls
      isBusy={isSending}
      contentStyle={styles.content}
      footer={
        <>
          {additional_options && <View style={styles.bar}>{stepper}</View>}
          <FooterButton
            label={key === undefined ? 'ADD TO CART' : 'UPDATE CART'}
            disabled={missing !== undefined}
            onDisabledPress={() => notify.alert('Error', missing)}
            onPress={submit}
          />
        </>
      }
    >
      <Cover product={product} />
      {description !== '' && <Text style={styles.description}>{description}</Text>}
      {additional_options && (
        <>
          {variants.map(group => (
            <Variant key={group.id} group={group} order={order} onChange={change} />
          ))}
          {modifiers.map(group => (
            <Modifier key={group.id} group={group} order={order} onChange={change} />
          ))}
        </>
      )}
      <View style={styles.section}>
        <Text role="heading" style={styles.heading}>
          SPECIAL INSTRUCTIONS
        </Text>
        <TextInput
          aria-label="Special instructions"
          placeholder="E.g. please remove the olives"
          multiline
          value={instruction}
          onChangeText={text => setOrder({ ...order, instruction: text })}
          style={[CommonStyles.textInputStyle, styles.instruction]}
        />
      </View>
      {!additional_options && stepper}
    </ModalScreen>
  );
}

function Cover({ product: { name, amount, media } }: { product: CatalogueProduct }) {
  const price = usePrice();
  const { color_main_hex, color_secondary_hex } = useApp().business;
  const cover = media[coverIndex(media)];
  return (
    <View style={styles.cover}>
      {cover ? (
        <>
          <Picture source={pictureOf(cover)} style={StyleSheet.absoluteFill} />
          <View style={styles.veil} />
        </>
      ) : (
        <LinearGradient colors={[color_main_hex, color_secondary_hex]} style={StyleSheet.absoluteFill} />
      )}
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      <Text style={styles.price}>{price(amount)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 24 },
  cover: { minHeight: 150, alignItems: 'center', justifyContent: 'center', padding: 16 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: '#00000080' },
  name: { ...CommonStyles.heeboBold, fontSize: 22, textAlign: 'center', color: Colors.WHITE },
  price: { ...CommonStyles.heeboMedium, fontSize: 17, color: Colors.WHITE },
  description: { padding: 16, paddingBottom: 0, fontSize: 15, lineHeight: 22 },
  section: { padding: 16, gap: 10 },
  heading: { ...CommonStyles.heeboBold, fontSize: 14 },
  instruction: { height: 88, paddingVertical: 10, textAlignVertical: 'top' },
  bar: { borderTopWidth: 1, borderTopColor: Colors.GREY_1 },
  quantity: { alignItems: 'center', paddingVertical: 4 },
});
