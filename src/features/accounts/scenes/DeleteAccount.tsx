import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { Screen } from '#/components/layout/Screen';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { signOut } from '#/core/user/session';
import { withTimeout } from '#/core/withTimeout';
import { deleteAccount, reloadAccount } from '../account';
import { CustomTextInput } from '../CustomTextInput';
import { PasswordField } from '../PasswordField';
import { SadFace } from '../SadFace';

const check = ({ reason, password }: { reason: string; password: string }) => ({
  reason: reason ? '' : 'Please tell us why',
  password: password ? '' : 'Please enter your password',
});

export default function DeleteAccount() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const form = useForm({ reason: '', password: '' }, { check });
  const { reason, password } = form.values;
  const [submit, isDeleting] = useSubmit(async () => {
    if (!form.validate()) return;
    const outcome = await dispatch(deleteAccount(reason, password, token));
    // A 401 means a wrong password or an ended session. Loading the account signs out in the second case.
    if (outcome.kind === 'refused' && outcome.status === 401)
      await withTimeout(dispatch(reloadAccount(token)));
    if (outcome.kind !== 'ok') return;
    await signOut();
    notify.toast('Your account is deleted.');
  });
  return (
    <Screen header={null} scrolls isBusy={isDeleting}>
      <Farewell />
      <View style={styles.form}>
        {/* No `onSubmit`: deleting can't be undone, so the Return key must not do it. */}
        <Form>
          <Text role="heading" style={styles.title}>
            WE'RE SORRY TO SEE YOU GO VELMO
          </Text>
          <Text style={styles.text}>
            Your account will be deleted as per our Terms and Conditions. Allow for 24 to 48 hours for
            deletion
          </Text>
          <CustomTextInput
            variant="form"
            multiline
            placeholder="Help us get better. Please let us know why you are deleting your account."
            {...form.field('reason')}
            style={styles.reason}
            textStyle={styles.reasonText}
          />
          <Text style={styles.text}>
            Naturally we'd love for you to stay, but if you wish to continue then please enter your password
            and tap the "Delete my account" button.
          </Text>
          <PasswordField
            variant="form"
            placeholder="Enter your password to delete"
            words={['Show', 'Hide']}
            {...form.field('password')}
          />
          <Button
            label="DELETE MY ACCOUNT"
            disabled={!reason || !password}
            onPress={submit}
            color={Colors.ERROR}
          />
          <Button kind="plain" label="DO NOT DELETE MY ACCOUNT" onPress={router.pop} />
        </Form>
      </View>
    </Screen>
  );
}

function Farewell() {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.band, { paddingTop: 24 + top }]}>
      <StatusIcons on={Colors.BLACK} />
      <SadFace size={96} />
    </View>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', paddingBottom: 24, backgroundColor: Colors.BLACK },
  form: { gap: 16, padding: 20 },
  title: { ...CommonStyles.dimboRegular, fontSize: 30, textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  reason: { height: 120 },
  reasonText: { paddingVertical: 12, textAlignVertical: 'top' },
});
