import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FooterButton } from '#/components/FooterButton';
import { GoPremiumUpgrade } from '#/components/GoPremiumUpgrade';
import { Header } from '#/components/Header';
import { InfoModal } from '#/components/InfoModal';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { UpgradePremiumComponent } from '#/components/UpgradePremiumComponent';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { price } from '#/core/money';
import { notify } from '#/core/notify';
import { router } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { AirtimeSuccessModal } from '../AirtimeSuccessModal';
import { CartRows } from '../CartRows';
import { InputSecurityPin } from '../InputSecurityPin';
import { PaymentCardSelectionModal } from '../PaymentCardSelectionModal';
import { PaymentPanel } from '../PaymentPanel';
import { PinIntroModal } from '../PinIntroModal';
import { type CheckoutSceneParams, upsellFor } from '../productTypes';
import type { PaymentMethod, PayResult } from '../records';
import { addPayment, getPaymentMethods, MAY_BE_PAID } from '../slices/checkout';
import { ThreeDsModal } from '../ThreeDsModal';
import { useShake } from '../useShake';
import { useThreeDs } from '../useThreeDs';

type Modal = 'methods' | 'pinIntro' | 'pin' | 'premium' | 'success' | 'token';

const idOf = (method: PaymentMethod) => ('GlobalIdentifier' in method ? method.GlobalIdentifier : method.id);

/** Where every purchase is paid, whatever it is. */
export default function CheckoutContainer(purchase: CheckoutSceneParams) {
  const { title, cart } = purchase;
  const dispatch = useDispatch();
  const { token, userAccountStatus, business, selectedCountry } = useApp();
  const { bottom } = useSafeAreaInsets();
  const { paymentMethods, isGetCheckoutPaymentMethodsLoading: isLoading } = useSlice('checkout');
  const [chosenId, setChosenId] = useState<string | number | null>(null);
  const [shown, setShown] = useState<Modal | null>(null);
  /** Once it is there, the purchase is paid. */
  const [receipt, setReceipt] = useState<PayResult | null>(null);
  const content = useRef<ScrollView>(null);
  const [offset, shake] = useShake();

  // Looked up anew each time: a card may have been removed meanwhile.
  const methods = [...(paymentMethods?.accounts ?? []), ...(paymentMethods?.cards ?? [])];
  const method = methods.find(candidate => idOf(candidate) === chosenId);
  const total = cart.find(({ type }) => type === 'TOTAL');
  const amount = price(total?.currency ?? selectedCountry?.currency_symbol, total?.amount);
  const upsell = upsellFor(purchase);

  useEffect(() => {
    dispatch(getPaymentMethods(token));
  }, [dispatch, token]);

  const close = () => setShown(null);

  const finish = (result: PayResult) => {
    const { share, copy, redeem } = result.data ?? {};
    setReceipt(result);
    setShown(share || copy || redeem ? 'token' : 'success');
  };

  const threeDs = useThreeDs('card-payment-channel', hasSucceeded => {
    if (hasSucceeded) finish({ success: true });
    else notify.toast('There was an error when adding your card, please try again.');
  });

  const [pay, isPaying] = useSubmit(async (pin: string) => {
    if (!method || receipt) return;
    const outcome = await dispatch(addPayment(token, purchase, method, pin));
    if (outcome.kind === 'refused') dispatch(getPaymentMethods(token));
    if (outcome.kind !== 'ok') return;
    if (!outcome.data.data?.require3DS) return finish(outcome.data);
    close();
    threeDs.start(outcome.data.data);
  });
  // Who leaves now wouldn't learn whether they have paid.
  useBack(() => {}, isPaying);

  const choose = () => {
    if (!paymentMethods) dispatch(getPaymentMethods(token));
    setShown('methods');
  };

  const handlePayButton = async () => {
    if (userAccountStatus?.has_security_pin !== 1) return setShown('pinIntro');
    const isSure =
      !threeDs.isPending || (await notify.confirm('Payment in progress', MAY_BE_PAID, 'Pay again'));
    // The outcome may have come while the question was open.
    if (isSure) setShown(held => held ?? 'pin');
  };

  const handleAddPaymentMethodFirst = () => {
    content.current?.scrollTo({ y: 0 });
    shake();
  };

  return (
    <View style={[styles.scene, { paddingBottom: bottom }]}>
      <Header title={title} plain />
      <ScrollView ref={content} contentContainerStyle={styles.content}>
        <Text role="heading" style={styles.heading}>
          Select payment method
        </Text>
        <PaymentPanel
          method={method}
          isLoading={isLoading}
          offset={offset}
          onChoose={receipt ? undefined : choose}
        />
        <CartRows cart={cart} />
      </ScrollView>
      {userAccountStatus?.premium_member === 0 && (
        <View style={styles.upsell}>
          <UpgradePremiumComponent
            titleText={upsell.title}
            descriptionText={upsell.description}
            setShowGoPremiumModal={() => setShown('premium')}
          />
        </View>
      )}
      {receipt ? (
        <FooterButton label={`PAID ${amount}`} disabled onPress={close} />
      ) : (
        <FooterButton
          label={`PAY ${amount}`}
          disabled={isLoading || !method}
          onMissing={handleAddPaymentMethodFirst}
          onPress={handlePayButton}
        />
      )}

      {shown === 'methods' && (
        <PaymentCardSelectionModal
          onSelect={chosen => {
            setChosenId(idOf(chosen));
            close();
          }}
          onClose={close}
        />
      )}
      {shown === 'pinIntro' && <PinIntroModal onClose={close} />}
      {shown === 'pin' && <InputSecurityPin isPaying={isPaying} onPay={pay} onClose={close} />}
      {threeDs.token && <ThreeDsModal token={threeDs.token} onLeave={threeDs.hide} />}
      <InfoModal
        showModal={shown === 'success'}
        handleModal={() => router.reset('main')}
        textHeader="Action completed successfully"
        textInfo="THANKS FOR BUYING WITH ORVAN APP"
      />
      {shown === 'token' && receipt?.data && (
        <AirtimeSuccessModal message={receipt.message} token={receipt.data} onClose={close} />
      )}
      <GoPremiumUpgrade business={business} showGoPremium={shown === 'premium'} handleShowGoPremium={close} />
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, minHeight: 0, backgroundColor: Colors.WHITE },
  content: { padding: 20 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16, marginBottom: 12 },
  upsell: { paddingHorizontal: 20, paddingTop: 12 },
});
