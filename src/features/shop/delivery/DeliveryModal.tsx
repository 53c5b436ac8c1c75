import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { textOf } from '#/core/read';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { openCheckout } from '#/features/checkout';
import { CartBar, costLine } from '../cart/CartBar';
import { CartModal } from '../cart/CartModal';
import { getCartInfo, getDeliveryInfo, saveUserAddress } from '../slices/shopProduct';
import { DeliveryChoices } from './DeliveryChoices';
import { cartInfoRequest, type Delivery, missingForCheckout, newAddress, withSavedAddress } from './rules';

interface Props extends Pick<ComponentProps<typeof CartModal>, 'cart' | 'held' | 'reopen' | 'onEdit'> {
  businessId: number;
  delivery: Delivery;
  onChange: (delivery: Delivery) => void;
  onClose: () => void;
  /** The cart is priced and on its way to checkout. */
  onPriced: () => void;
}

/** The second step of an order: how it gets to the user. */
export function DeliveryModal({
  businessId,
  cart,
  held,
  delivery,
  onChange,
  reopen,
  onEdit,
  onClose,
  onPriced,
}: Props) {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const isStillHere = useStillHere();
  const [isCartOpen, setCartOpen] = useState(false);
  /** Each new address begins the offer anew: only there it can be chosen. */
  const [savedCount, setSavedCount] = useState(0);
  const offer = useLoad(
    () => dispatch(getDeliveryInfo({ business_id: businessId, amount: held.total }, token)),
    savedCount,
  );

  const [saveAddress, isSaving] = useSubmit(async () => {
    const { area, pin } = delivery;
    if (!area || !pin) return;
    const outcome = await dispatch(saveUserAddress(newAddress(delivery, area, pin), token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    setSavedCount(savedCount + 1);
    onChange(withSavedAddress(delivery));
  });

  const [goToCheckout, isPricing] = useSubmit(async () => {
    const lines = await cart.current();
    if (!lines) return;
    const missing = missingForCheckout(delivery, lines);
    const request = cartInfoRequest(delivery, businessId, lines);
    if (missing || !request) return notify.alert('Error', missing);
    const outcome = await dispatch(getCartInfo(request, token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    const { data, checkout } = outcome.data;
    onPriced();
    openCheckout({
      title: 'Shop',
      productType: data.type,
      product: lines,
      cartId: data.id,
      cart: checkout,
    });
  });

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Shop Delivery"
      scrolls
      isBusy={isSaving || isPricing}
      contentStyle={styles.content}
      footer={
        <>
          {held.cart.length > 0 && (
            <CartBar
              cart={cart}
              held={held}
              costs={[costLine(held), `Delivery cost: ${feeOf(delivery, selectedCountry?.currency_symbol)}`]}
              onShow={() => setCartOpen(true)}
            />
          )}
          <FooterButton
            label="CONTINUE TO CHECKOUT"
            disabled={!delivery.option || (delivery.option === 'DELIVERY' && !delivery.address)}
            onMissing={goToCheckout}
            onPress={goToCheckout}
          />
        </>
      }
    >
      <Loaded record={offer}>
        {info => (
          <DeliveryChoices info={info} delivery={delivery} onChange={onChange} onSaveAddress={saveAddress} />
        )}
      </Loaded>
      {isCartOpen && (
        <CartModal
          cart={cart}
          held={held}
          area={delivery.area}
          next="CONTINUE TO CHECKOUT"
          onNext={goToCheckout}
          reopen={reopen}
          onEdit={onEdit}
          onClose={() => setCartOpen(false)}
        />
      )}
    </ModalScreen>
  );
}

function feeOf({ option, area }: Delivery, symbol = ''): string {
  if (!option) return 'Choose an option';
  if (option === 'COLLECT') return 'FREE';
  return area ? `${symbol} ${textOf(area.amount)}` : 'Select delivery area';
}

const styles = StyleSheet.create({ content: { flexGrow: 1, padding: 16, gap: 16 } });
