import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { reloadChanged } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { type Problems, useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere, useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { isInFront, untilInFront } from '#/device/useInFront';
import { CardFields } from '../CardFields';
import { needsConsent } from '../needsConsent';
import type { NewCard, ThreeDsChallenge } from '../records';
import { addPaymentCardWith3ds, isSaved } from '../slices/addCreditCard';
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

/** Marks empty fields. The business fields are required only for business cards. */
function missingIn(card: NewCard, isBusinessCard: boolean): Problems<NewCard> {
  const isNeeded = (name: string) => isBusinessCard || !(name in noBusiness);
  return Object.fromEntries(
    Object.entries(card).map(([name, entry]) => [name, isNeeded(name) && !entry ? 'Required' : '']),
  );
}

/** Saves a payment card once its issuer has confirmed it. The typed data is discarded with this scene. */
export default function AddCreditCardContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const price = usePrice();
  const [isBusinessCard, setBusinessCard] = useState(false);
  const form = useForm(emptyCard, { check: card => missingIn(card, isBusinessCard) });
  const [challenge, setChallenge] = useState<ThreeDsChallenge | null>(null);
  /** Counted, because the platform may ask for the same confirmation again after the user has closed the page. */
  const [challengeCount, setChallengeCount] = useState(0);
  const [isNoticeShown, setNoticeShown] = useState(false);
  const isStillHere = useStillHere();
  const isStillOpen = useStillOpen();
  const isAdded = useRef(false);
  useReturn(() => {
    if (isAdded.current) router.pop();
  });

  const finish = () => {
    if (isAdded.current) return;
    isAdded.current = true;
    const isHere = isStillHere();
    // Checkout doesn't show the new card until it is selected, so a message says that it is saved.
    if (challenge || !isHere) notify.toast('Your new card has been saved.');
    if (isHere) router.pop();
  };

  const handleOutcome = async (hasSucceeded: boolean) => {
    if (hasSucceeded) {
      await dispatch(reloadChanged(['cards']));
      // A toast would be gone before the user is back from the bank's application.
      await untilInFront();
      return finish();
    }
    setChallenge(null);
    const text = 'There was an error when adding your card, please try again.';
    if (isInFront()) notify.toast(text);
    else notify.alert('Error', text);
  };

  /** Checks whether the card was saved, because saving it again would duplicate it. */
  const handleLeave = async () => {
    if (await dispatch(isSaved(token, form.values))) handleOutcome(true);
    else if (isStillHere()) notify.toast('Your new card has not been saved yet.');
  };

  const [save, isSaving] = useSubmit(async () => {
    if (!form.validate()) {
      const { businessName, businessAddress, ...card } = form.values;
      const isCardMissing = Object.values(card).includes('');
      return void notify.alert(
        'Error',
        isCardMissing ? 'Please complete all fields' : 'Please enter business details',
      );
    }
    const outcome = await dispatch(addPaymentCardWith3ds(token, form.values));
    if (outcome.kind !== 'ok') return;
    const { data } = outcome.data;
    if (!needsConsent(data)) return finish();
    if (!isStillOpen())
      return notify.toast('Your new card is not saved. Please add it again and confirm it with your bank.');
    if (!isStillHere())
      notify.toast('Your new card is not saved yet. Please go back and confirm it with your bank.');
    setChallenge(data);
    setChallengeCount(count => count + 1);
    setNoticeShown(true);
  });

  const handleBusinessCard = (isOn: boolean) => {
    setBusinessCard(isOn);
    if (!isOn) form.change(noBusiness);
  };

  return (
    <Screen
      title="Add Payment Card"
      plain
      scrolls
      isBusy={isSaving}
      contentStyle={styles.form}
      footer={<FooterButton label="SAVE CARD" onPress={save} />}
    >
      <Form onSubmit={save} isReadyToType>
        <Text role="heading" style={styles.heading}>
          Add your card details
        </Text>
        <CardFields form={form} isBusinessCard={isBusinessCard} onBusinessCard={handleBusinessCard} />
      </Form>

      {challenge && (
        <ThreeDsModal
          key={challengeCount}
          channel="card-enroll-channel"
          challenge={challenge}
          subject="your new card"
          onOutcome={handleOutcome}
          onLeave={handleLeave}
        >
          <InfoModal
            showModal={isNoticeShown}
            handleModal={setNoticeShown}
            textHeader="Vaveda Velmo"
            textInfo={`We want to make sure this card works so we're going to charge it ${price(1)}. Don't worry about the dollar, we will refund it ASAP.`}
          />
        </ThreeDsModal>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  form: { padding: 20, gap: 16 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16 },
});
