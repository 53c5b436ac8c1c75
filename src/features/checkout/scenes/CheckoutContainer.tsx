import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { GoPremiumUpgrade } from '#/components/premium/GoPremiumUpgrade';
import { UpgradePremiumComponent } from '#/components/premium/UpgradePremiumComponent';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch, useRead, useSlice } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { SceneShownContext, useBack } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { isOn } from '#/core/platform/read';
import { app } from '#/core/user/app';
import { useApp } from '#/core/user/appContext';
import { isPremiumStatus } from '#/core/user/membership';
import { usePrice } from '#/core/user/usePrice';
import { withTimeout } from '#/core/withTimeout';
import { askBeforeLeaving } from '#/device/leaving';
import { loadNavigation } from '#/features/home';
import { CartRows } from '../CartRows';
import { InputSecurityPin } from '../InputSecurityPin';
import { PaymentCardSelectionModal } from '../PaymentCardSelectionModal';
import { PaymentPanel } from '../PaymentPanel';
import { PinIntroModal } from '../PinIntroModal';
import { type CheckoutSceneParams, recipientOf, upsellFor } from '../productTypes';
import { holdsToken, ReceiptModal } from '../ReceiptModal';
import type { PaymentMethod } from '../records';
import { isSavedCard } from '../savedCard';
import { getPaymentMethods } from '../slices/checkout';
import { readCards } from '../slices/paymentMethods';
import { ThreeDsModal } from '../ThreeDsModal';
import { usePayment } from '../usePayment';
import { useShake } from '../useShake';

type Modal = 'methods' | 'pinIntro' | 'pin' | 'receipt' | 'premium';

const idOf = (method: PaymentMethod) => (isSavedCard(method) ? method.GlobalIdentifier : method.id);

const hasPin = () => isOn(app.get().userAccountStatus?.has_security_pin);

/** The scene in which every purchase is paid. */
export default function CheckoutContainer(purchase: CheckoutSceneParams) {
  const { title, cart } = purchase;
  const dispatch = useDispatch();
  const read = useRead();
  const { token, userAccountStatus, business } = useApp();
  const price = usePrice();
  const { paymentMethods, isGetCheckoutPaymentMethodsLoading: isLoading } = useSlice('checkout');
  /** Id of the chosen payment method; empty until the user has chosen one. */
  const [chosenId, setChosenId] = useState<string | number>('');
  const [shown, setShown] = useState<Modal | null>(null);
  const content = useRef<ScrollView>(null);
  const [offset, shake] = useShake();
  const isStillHere = useStillHere();

  // Looked up on each render, because the card may have been removed meanwhile.
  const methods = [...(paymentMethods?.accounts ?? []), ...(paymentMethods?.cards ?? [])];
  const method = methods.find(candidate => idOf(candidate) === chosenId);
  const total = cart.find(({ type }) => type === 'TOTAL');
  const amount = price(total?.amount, total?.currency);
  const upsell = upsellFor(purchase);

  const readMethods = useEffectEvent(() => void read(getPaymentMethods(token)));
  useEffect(() => readMethods(), []);

  useReloadOnChange(['cards', 'balance'], readCards);

  const close = () => setShown(null);
  const { confirmPaying, pay, isPaying, challenges, decide, isPaidElsewhere, leave, subject, receipt } =
    usePayment(purchase, method, isPaid => setShown(isPaid ? 'receipt' : null));
  // The token is shown only here, so the user is asked before leaving. Without one, Back leads to the home
  // scene, because the scenes below belong to a purchase that is finished.
  const hasToken = receipt !== null && holdsToken(receipt);
  const isShown = use(SceneShownContext);
  useEffect(() => (hasToken && isShown ? askBeforeLeaving() : undefined), [hasToken, isShown]);
  useBack(
    async () => {
      if (!hasToken) return router.reset('main');
      const question = 'Your token is only shown here. Please copy or share it first.';
      const isLeaving = await notify.confirm('Leave?', question, 'Leave', 'Stay');
      if (!isStillHere()) return;
      if (isLeaving) router.pop();
      // The user stays because of the token, so the receipt with it is opened again.
      else setShown('receipt');
    },
    receipt !== null && shown === null && !isPaying,
  );

  const choose = () => {
    if (!paymentMethods) read(getPaymentMethods(token));
    setShown('methods');
  };

  const [handlePayButton, isPreparing] = useSubmit(async () => {
    // The home screen may not have loaded the status yet. `loadNavigation` reports a failure itself.
    if (!userAccountStatus && !(await dispatch(loadNavigation(token)))) return;
    // A PIN may have been set on another device meanwhile. Without a response the user can still create one.
    if (userAccountStatus && !hasPin()) await withTimeout(dispatch(loadNavigation(token)));
    // During each wait an earlier payment may end and show its receipt, which must stay.
    if (!hasPin()) setShown(current => current ?? 'pinIntro');
    else if (await confirmPaying()) setShown(current => current ?? 'pin');
  });

  const handleAddPaymentMethodFirst = () => {
    content.current?.scrollTo({ y: 0 });
    shake();
  };

  return (
    <Screen
      title={title}
      plain
      isBusy={isPreparing && !isOn(userAccountStatus?.has_security_pin)}
      footer={
        <FooterButton
          label={`${receipt ? 'PAID' : 'PAY'} ${amount}`}
          disabled={!receipt && (isLoading || !method)}
          onDisabledPress={receipt ? undefined : handleAddPaymentMethodFirst}
          onPress={receipt ? () => setShown('receipt') : handlePayButton}
        />
      }
    >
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
        <CartRows cart={cart} recipient={recipientOf(purchase)} />
      </ScrollView>
      {!isPremiumStatus(userAccountStatus, true) && (
        <View style={styles.upsell}>
          <UpgradePremiumComponent
            titleText={upsell.title}
            descriptionText={upsell.description}
            setShowGoPremiumModal={() => setShown('premium')}
          />
        </View>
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
      {shown === 'pin' && method && <InputSecurityPin isPaying={isPaying} onPay={pay} onClose={close} />}
      {challenges.map(challenge => (
        <ThreeDsModal
          key={challenge.attempt.id}
          channel="card-payment-channel"
          challenge={challenge}
          subject={subject}
          isPaidElsewhere={isPaidElsewhere}
          onOutcome={hasSucceeded => decide(challenge, hasSucceeded)}
          onLeave={leave}
        />
      ))}
      {shown === 'receipt' && receipt && <ReceiptModal receipt={receipt} onClose={close} />}
      <GoPremiumUpgrade business={business} showGoPremium={shown === 'premium'} handleShowGoPremium={close} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { padding: 20 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16, marginBottom: 12 },
  upsell: { paddingHorizontal: 20, paddingTop: 12 },
});
