import { useState } from 'react';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { OptionsCard } from '#/components/dialogs/OptionsCard';
import { RedeemSuccessModal } from '#/components/dialogs/RedeemSuccessModal';
import { SignoutModal } from '#/components/dialogs/SignoutModal';
import { Text } from '#/components/Text';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { Phone, Row, type Samples } from './Phone';

const LONG_TEXT =
  'Your request was sent to fourteen businesses in Windhoek, Swakopmund and Walvis Bay. We will tell you as soon as the first of them has answered.';

const notices = [
  'Notice',
  'Long notice',
  'Empty notice',
  'Redeemed voucher',
  'Sign-out',
  'Options',
  'Options at work',
  'Card',
  'Full screen',
  'Request under way',
] as const;

function Cards() {
  const [shown, setShown] = useState<(typeof notices)[number]>();
  const close = () => setShown(undefined);
  return (
    <>
      <Row>
        {notices.map(notice => (
          <Button key={notice} label={notice} kind="outline" small onPress={() => setShown(notice)} />
        ))}
      </Row>
      <InfoModal
        showModal={shown === 'Notice'}
        handleModal={close}
        textHeader="Mauritius"
        textInfo="COMING SOON!"
      />
      <InfoModal
        showModal={shown === 'Long notice'}
        handleModal={close}
        textHeader={LONG_TEXT}
        textInfo={LONG_TEXT}
      />
      <InfoModal showModal={shown === 'Empty notice'} handleModal={close} />
      <RedeemSuccessModal
        showSuccessModal={shown === 'Redeemed voucher'}
        name="A cake with a name on it"
        handleShowSuccessModal={close}
      />
      <SignoutModal showSignoutModal={shown === 'Sign-out'} handleSignoutModal={close} handleLogout={close} />
      {shown?.startsWith('Options') && (
        <OptionsCard
          title="Please choose an option"
          options={[
            { label: 'Pay', icon: icons.tags, onPress: close },
            { label: 'Redeem what you have won there', icon: icons.raffle, onPress: close },
            { label: 'Directions', icon: icons.directions, onPress: close },
          ]}
          columns={3}
          busy={shown === 'Options at work'}
          onClose={close}
        />
      )}
      <ModalCard visible={shown === 'Card'} onClose={close}>
        <Text>{LONG_TEXT.repeat(8)}</Text>
      </ModalCard>
      <ModalScreen visible={shown === 'Full screen'} onClose={close} title="Full Screen">
        <Text>{LONG_TEXT}</Text>
      </ModalScreen>
      <SpinnerOverlay loadingStatus={shown === 'Request under way'} />
    </>
  );
}

/** Notices that appear above every scene. */
function Announcements() {
  const { showPopupNotification, updateYouGotQuerl } = useApp();
  const announce = (userName: string, message: string) =>
    showPopupNotification({ userName, message, userImageName: 'people-selma' });
  return (
    <Row>
      <Button label="MESSAGE" kind="outline" small onPress={() => announce('Selma', 'Hello!')} />
      <Button label="LONG MESSAGE" kind="outline" small onPress={() => announce(LONG_TEXT, LONG_TEXT)} />
      <Button label="COINS WON" kind="outline" small onPress={() => updateYouGotQuerl(true)} />
      <Button label="TOAST" kind="outline" small onPress={() => notify.toast(LONG_TEXT)} />
      <Button label="ALERT" kind="outline" small onPress={() => notify.alert('Error', LONG_TEXT)} />
      <Button
        label="QUESTION"
        kind="outline"
        small
        onPress={() => notify.confirm('Leave?', 'What you wrote is lost.')}
      />
    </Row>
  );
}

export default {
  'Above every scene': <Announcements />,
  'Inside a scene': (
    <Phone>
      <Cards />
    </Phone>
  ),
} satisfies Samples;
