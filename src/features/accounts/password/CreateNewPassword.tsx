// No scene opens this: only the gallery shows it.
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { CustomTextInput } from '../CustomTextInput';
import { PasswordField } from '../PasswordField';
import { forgotPassword, updateNewPassword } from '../slices/login';

/**
 * The parent decides whether the dialog is visible; this component can only ask for it to be
 * closed.
 */
interface Props {
  showCreateNewPasswordModal: boolean;
  /** Called with false to close. */
  handleCreateNewPasswordModal: (show: boolean) => void;
  /**
   * Goes unchanged into both requests, the new password and the repeated code, so both concern the
   * same account.
   */
  username: string;
}

/**
 * The keys are the names passed to field(). Since submit checks all values of the form, a field
 * added here becomes required without further code.
 */
const empty = { otp: '', password: '', confirmPassword: '' };

/** Asks for the one-time code and the new password in one dialog. */
export function CreateNewPassword({
  showCreateNewPasswordModal,
  handleCreateNewPasswordModal,
  username,
}: Props) {
  const dispatch = useDispatch();
  const { values, field } = useForm(empty);
  const { otp, password, confirmPassword } = values;
  const [submit, isBusy] = useSubmit(async () => {
    // Runs before the comparison, because two empty passwords would be equal and pass it.
    if (Object.values(values).includes('')) return notify.alert('Error', 'Please complete all fields');
    // The second password serves only this comparison and is not sent.
    if (password !== confirmPassword) return notify.alert('Error', 'Password must be the same');
    // The outcome is not read here, and the dialog does not close itself after this request: only
    // close calls the parent's handler.
    await dispatch(updateNewPassword({ username, otp, password }));
  });
  // Has a busy state separate from that of submit, so a code on its way disables RESEND OTP but
  // leaves CONTINUE usable.
  const [resend, isResending] = useSubmit(() => dispatch(forgotPassword(username)));
  // Shared by CANCEL and the card's own closing. It does not reset the form, so the entries last
  // as long as this component stays mounted.
  const close = () => handleCreateNewPasswordModal(false);
  return (
    <ModalCard visible={showCreateNewPasswordModal} width={0.8} label="Verify your number" onClose={close}>
      <View style={styles.form}>
        <Form onSubmit={submit} isReadyToType>
          <Text style={styles.title}>Verify your number</Text>
          <Text>{'Please enter the OTP that has\nbeen sent to you.'}</Text>
          <CustomTextInput
            variant="form"
            placeholder="0000"
            keyboardType="number-pad"
            maxLength={4}
            {...field('otp')}
          />
          <Text style={styles.title}>Create your new password</Text>
          <PasswordField
            variant="form"
            placeholder="Enter new password"
            autoComplete="new-password"
            {...field('password')}
          />
          <PasswordField
            variant="form"
            placeholder="Re-enter password to confirm"
            autoComplete="new-password"
            {...field('confirmPassword')}
          />
          <Button label="CONTINUE" kind="primary" busy={isBusy} onPress={submit} />
          <Button label="CANCEL" kind="outline" onPress={close} />
          <Text style={styles.hint}>Didn't get a message?</Text>
          <Button kind="plain" label="RESEND OTP" disabled={isResending} onPress={resend} />
        </Form>
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  form: { alignSelf: 'stretch', gap: 12 },
  title: { ...CommonStyles.heeboBold, fontSize: 16 },
  hint: { textAlign: 'center' },
});
