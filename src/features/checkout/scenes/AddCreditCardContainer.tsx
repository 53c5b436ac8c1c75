import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { FooterButton } from '#/components/layout/FooterButton';
import { Header } from '#/components/layout/Header';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { announce } from '#/core/changes';
import { price } from '#/core/money';
import { notify } from '#/core/notify';
import { router } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useForm } from '#/core/useForm';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { CardFields } from '../CardFields';
import { needsConsent } from '../needsConsent';
import type { NewCard, ThreeDsChallenge } from '../records';
import { addPaymentCardWith3ds } from '../slices/addCreditCard';
import { ThreeDsModal } from '../ThreeDsModal';

const noBusiness = { businessName: '', businessAddress: '' };
const emptyCard: NewCard = {
  cardNumber: '',
  expiryMonth: '',
  expiryYear: '',
  cvv: '',
  cardHolderName: '',
  ...noBusiness,
};

/** Saves a payment card, once its issuer agrees. What is typed lives no longer than this scene. */
export default function AddCreditCardContainer() {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const { bottom } = useSafeAreaInsets();
  const form = useForm(emptyCard);
  const [isBusinessCard, setBusinessCard] = useState(false);
  const [challenge, setChallenge] = useState<ThreeDsChallenge | null>(null);
  const [isNoticeShown, setNoticeShown] = useState(false);
  const isStillHere = useStillHere();

  const leaveWithCard = async () => {
    await dispatch(announce(['cards']));
    if (isStillHere()) router.pop();
  };
  const handleOutcome = (hasSucceeded: boolean) => {
    if (hasSucceeded) return leaveWithCard();
    setChallenge(null);
    notify.toast('There was an error when adding your card, please try again.');
  };

  const [save, isSaving] = useSubmit(async () => {
    const { businessName, businessAddress, ...card } = form.values;
    if (Object.values(card).includes('')) return void notify.alert('Error', 'Please complete all fields');
    if (isBusinessCard && !(businessName && businessAddress))
      return void notify.alert('Error', 'Please enter business details');
    const outcome = await dispatch(addPaymentCardWith3ds(token, form.values));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    const { data } = outcome.data;
    if (!needsConsent(data)) return leaveWithCard();
    setChallenge(data);
    setNoticeShown(true);
  });

  const handleBusinessCard = (isOn: boolean) => {
    setBusinessCard(isOn);
    if (!isOn) form.change(noBusiness);
  };

  return (
    <View style={[styles.scene, { paddingBottom: bottom }]}>
      <Header title="Add Payment Card" plain />
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <Text role="heading" style={styles.heading}>
          Add your card details
        </Text>
        <CardFields form={form} isBusinessCard={isBusinessCard} onBusinessCard={handleBusinessCard} />
      </ScrollView>
      <FooterButton label="SAVE CARD" onPress={save} />
      <SpinnerOverlay loadingStatus={isSaving} />

      {challenge && (
        <ThreeDsModal
          key={challenge.id}
          channel="card-enroll-channel"
          challenge={challenge}
          onOutcome={handleOutcome}
        >
          <InfoModal
            showModal={isNoticeShown}
            handleModal={setNoticeShown}
            textHeader="Vaveda Velmo"
            textInfo={`We want to make sure this card works so we're going to charge it ${price(selectedCountry?.currency_symbol, 1)}. Don't worry about the dollar, we will refund it ASAP.`}
          />
        </ThreeDsModal>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: Colors.WHITE },
  form: { padding: 20, gap: 16 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16 },
});
