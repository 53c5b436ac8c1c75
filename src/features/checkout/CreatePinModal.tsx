import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { isPin, PIN_LENGTH } from './pin';
import { requestOtp, updateUserPin } from './slices/paymentSecurity';

interface Props {
  /** The user has a PIN already. */
  hasPin: boolean;
  /** Called with the platform's success message. */
  onSaved: (message: string) => void;
  onClose: () => void;
}

/** Asks for a new PIN and for the one-time code that confirms the user's identity. */
export function CreatePinModal({ hasPin, onSaved, onClose }: Props) {
  const dispatch = useDispatch();
  const { token, navigationInfo } = useApp();
  const { values, set } = useForm({ pin: '', otp: '' });
  const { pin, otp } = values;
  const isComplete = isPin(pin) && otp !== '';

  const [sendOtp, isSending] = useSubmit(async () => {
    const outcome = await dispatch(requestOtp(token));
    if (outcome.kind === 'ok') notify.toast(outcome.data.message);
  });
  const [save, isSaving] = useSubmit(async () => {
    if (!isComplete) return;
    const outcome = await dispatch(
      updateUserPin(values, navigationInfo?.business_id ?? AppConfig.APP_ID, token),
    );
    if (outcome.kind === 'ok') onSaved(outcome.data.message ?? '');
  });

  return (
    <ModalCard visible onClose={onClose} label="Create your pin" width={0.85}>
      <Text role="heading" style={styles.title}>
        Create your pin
      </Text>
      <Form onSubmit={save} isReadyToType>
        <TextInput
          aria-label="PIN"
          placeholder="Enter your pin, 4-5 digits"
          value={pin}
          // Ignores a sixth typed digit. A longer pasted text isn't cut, since that would silently make
          // another PIN.
          onChangeText={text => text.length !== PIN_LENGTH + 1 && set('pin')(text)}
          keyboardType="numeric"
          autoComplete="off"
          isCode
          style={CommonStyles.textInputStyle}
        />
        <View style={styles.otp}>
          <TextInput
            aria-label="OTP"
            placeholder="OTP"
            value={otp}
            onChangeText={set('otp')}
            keyboardType="numeric"
            autoComplete="one-time-code"
            autoCorrect={false}
            style={[CommonStyles.textInputStyle, styles.code]}
          />
          <Button label="SEND OTP" kind="plain" busy={isSending} onPress={sendOtp} />
        </View>
      </Form>
      <Text style={styles.note}>We'll send the OTP to your number registered for your Velmo account.</Text>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', disabled: isSaving, onPress: onClose },
          {
            label: hasPin ? 'SAVE NEW PIN' : 'SET PIN',
            kind: 'primary',
            disabled: !isComplete,
            busy: isSaving,
            onPress: save,
          },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, fontSize: 18, marginBottom: 12 },
  otp: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', marginTop: 12 },
  code: { flex: 1, minWidth: 0 },
  note: { fontSize: 13, color: Colors.GREY_3, marginTop: 12, textAlign: 'center' },
});
