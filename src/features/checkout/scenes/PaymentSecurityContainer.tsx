import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { TapArea } from '#/components/TapArea';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useShown } from '#/core/navigation/useShown';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { CreatePinModal } from '../CreatePinModal';

/** The scene to set and change the payment PIN. */
export default function PaymentSecurityContainer() {
  const { account, userAccountStatus, updateUserAccountStatus } = useApp();
  const [shown, show, close] = useShown<'pin'>();
  const [answer, setAnswer] = useState<string | null>(null);
  const hasPin = isOn(userAccountStatus?.has_security_pin);
  const isStillOpen = useStillOpen();
  const edit = () => show('pin');

  const finish = (message: string) => {
    // If the home screen hasn't loaded the status yet, the same values come from the account.
    const { premium_member = 0, app_country } = account ?? {};
    updateUserAccountStatus({
      premium_member,
      app_country_id: app_country?.id ?? 0,
      app_country_name: app_country?.name ?? '',
      ...userAccountStatus,
      has_security_pin: 1,
    });
    close();
    if (isStillOpen()) setAnswer(message);
    else notify.toast(message);
  };

  return (
    <Screen
      title="Payment Security Pin"
      plain
      onBack={null}
      action={<IconButton icon={X} label="Close" onPress={router.pop} />}
      scrolls
      background={Colors.APP_BACKGROUND_LIGHT}
      contentStyle={styles.content}
    >
      <View style={styles.about}>
        <Text role="heading" style={styles.heading}>
          YOUR PIN
        </Text>
        <Text style={styles.text}>
          If you forget your pin, you'll have to create a new one. You'll need your Velmo password to create a
          new pin.
        </Text>
      </View>
      <TapArea onPress={edit} style={styles.row}>
        <LockKeyhole size={22} color={Colors.BLACK} />
        <Text style={styles.pin}>{hasPin ? '* * * *' : 'No pin set'}</Text>
        <Button label={hasPin ? 'EDIT PIN' : 'CREATE PIN'} kind="primary" onPress={edit} />
      </TapArea>
      <View style={styles.box}>
        <Text role="heading" style={styles.heading}>
          BETTER SECURITY
        </Text>
        <Text style={styles.text}>
          Your Payment Security Pin allows you to complete purchases like you normally would on Velmo, without
          the need to remember a card's CVV number.
        </Text>
        <Text style={styles.text}>
          You need only remember this one pin code to complete all your purchases.
        </Text>
      </View>

      {shown && <CreatePinModal hasPin={hasPin} onSaved={finish} onClose={close} />}
      <InfoModal
        showModal={answer !== null}
        handleModal={() => setAnswer(null)}
        textHeader="Success"
        textInfo={answer ?? ''}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingBottom: 24 },
  about: { padding: 20, gap: 6 },
  heading: { ...CommonStyles.heeboBold, fontSize: 14 },
  text: { fontSize: 14, lineHeight: 20 },
  row: {
    minHeight: 68,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: Colors.WHITE,
  },
  pin: { flex: 1, fontSize: 16 },
  box: {
    marginTop: 'auto',
    marginHorizontal: 20,
    padding: 16,
    gap: 8,
    borderRadius: 10,
    backgroundColor: Colors.GROUND,
  },
});
