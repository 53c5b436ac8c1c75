import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterButton } from '#/components/layout/FooterButton';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { Draft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { textOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import { CartBar, costLine } from '../cart/CartBar';
import { CartModal } from '../cart/CartModal';
import { looksSame } from '../cart/order';
import type { CartLine } from '../records';
import { getCartInfo, getDeliveryInfo, saveUserAddress } from '../slices/shopProduct';
import { DeliveryChoices } from './DeliveryChoices';
import {
  cartInfoRequest,
  type Delivery,
  hasCollectionOrAddress,
  missingForAddress,
  missingForCheckout,
  newAddress,
  updateAfterSave,
  updateDelivery,
} from './rules';
import { SaveLocationModal } from './SaveLocationModal';

interface Props extends Pick<ComponentProps<typeof CartModal>, 'cart' | 'cartState' | 'getOrder' | 'onEdit'> {
  businessId: number;
  delivery: Delivery;
  onChange: Draft<Delivery>['change'];
  onClose: () => void;
}

/** The second step of a purchase: how it gets to the user. */
export function DeliveryModal({
  businessId,
  cart,
  cartState,
  delivery,
  onChange,
  getOrder,
  onEdit,
  onClose,
}: Props) {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const isStillHere = useStillHere();
  const [dialog, setDialog] = useState<'cart' | 'name' | null>(null);
  const close = () => setDialog(null);

  const requestDeliveryInfo = () =>
    dispatch(getDeliveryInfo({ business_id: businessId, amount: cartState.total }, token));
  // The fee may depend on the total, so this reloads when the total changes.
  const deliveryInfo = useLoad(async () => {
    const outcome = await requestDeliveryInfo();
    if (outcome.kind === 'ok') onChange(now => updateDelivery(now, outcome.data));
    return outcome;
  }, cartState.total);

  const [saveAddress, isSaving] = useSubmit(async () => {
    const { area, pin } = delivery;
    if (!area || !pin || !deliveryInfo.data) return;
    const sent = { ...delivery, before: delivery.before ?? deliveryInfo.data.user_addresses };
    /** Reloads the addresses, and selects the new one if it was saved. Undefined if they can't be loaded. */
    const reloadAddresses = async (isSaved = false) => {
      const outcome = await requestDeliveryInfo();
      if (outcome.kind !== 'ok') return;
      deliveryInfo.change(() => outcome.data);
      onChange(now => updateAfterSave(now, sent, outcome.data, isSaved));
      return updateDelivery(sent, outcome.data, isSaved);
    };
    // An earlier attempt may have worked although its response was lost: check before saving again.
    if (delivery.before) {
      const settled = await reloadAddresses();
      if (!settled || settled.address) return;
    }
    onChange({ before: sent.before });
    const outcome = await dispatch(saveUserAddress(newAddress(delivery, area, pin), token));
    if (outcome.kind === 'ok') await reloadAddresses(true);
    if (outcome.kind === 'failed' && (await reloadAddresses())?.address)
      notify.toast('Your address is saved.');
  });
  const confirmName = () => {
    const missing = missingForAddress(delivery);
    if (missing) return notify.alert('Error', missing);
    close();
    saveAddress();
  };

  const alertIfMissing = (lines: CartLine[]) => {
    const missing = missingForCheckout(delivery, lines);
    if (missing) notify.alert('Error', missing);
    return missing !== undefined;
  };
  const [goToCheckout, isPricing] = useSubmit(async () => {
    if (alertIfMissing(cartState.cart)) return;
    if (delivery.option === 'DELIVERY' && !delivery.address) return setDialog('name');
    const lines = await cart.read();
    if (!lines || alertIfMissing(lines)) return;
    // Another device may have changed the cart. The user has to see the changes before paying for them.
    if (!looksSame(lines, cartState.cart)) {
      notify.toast('Your cart has changed. Please check it.');
      return setDialog('cart');
    }
    const request = cartInfoRequest(delivery, businessId, lines);
    const outcome = request && (await dispatch(getCartInfo(request, token)));
    if (outcome?.kind !== 'ok' || !isStillHere()) return;
    const { data, checkout } = outcome.data;
    onClose();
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
          {cartState.cart.length > 0 && (
            <CartBar
              cart={cart}
              cartState={cartState}
              costs={[
                costLine(cartState),
                `Delivery cost: ${feeOf(delivery, selectedCountry?.currency_symbol)}`,
                ...chosenAddressLine(delivery),
              ]}
              onShow={() => setDialog('cart')}
            />
          )}
          <FooterButton
            label="CONTINUE TO CHECKOUT"
            disabled={!hasCollectionOrAddress(delivery)}
            onDisabledPress={goToCheckout}
            onPress={goToCheckout}
          />
        </>
      }
    >
      <Loaded record={deliveryInfo}>
        {info => (
          <DeliveryChoices
            info={info}
            delivery={delivery}
            onChange={onChange}
            onSaveAddress={() => setDialog('name')}
          />
        )}
      </Loaded>
      {dialog === 'cart' && (
        <CartModal
          cart={cart}
          cartState={cartState}
          delivery={delivery}
          next="CONTINUE TO CHECKOUT"
          onNext={goToCheckout}
          getOrder={getOrder}
          onEdit={onEdit}
          onClose={close}
        />
      )}
      <SaveLocationModal
        visible={dialog === 'name'}
        name={delivery.addressName}
        onChange={addressName => onChange({ addressName })}
        onConfirm={confirmName}
        onClose={close}
      />
    </ModalScreen>
  );
}

function feeOf({ option, area }: Delivery, symbol = ''): string {
  if (!option) return 'Choose an option';
  if (option === 'COLLECT') return 'FREE';
  return area ? `${symbol} ${textOf(area.amount)}` : 'Select delivery area';
}

/** Tells the user which address is chosen while the form for a new one hides the list. */
const chosenAddressLine = ({ option, address, isNewAddress }: Delivery): string[] =>
  option === 'DELIVERY' && address && isNewAddress
    ? [`Delivery to: ${address.nickname || address.line_1}`]
    : [];

const styles = StyleSheet.create({ content: { flexGrow: 1, padding: 16, gap: 16 } });
