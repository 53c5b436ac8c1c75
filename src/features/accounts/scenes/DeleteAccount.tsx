import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { router } from '#/core/router';
import { signOut } from '#/core/session';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { deleteAccount } from '../account';
import { CustomTextInput } from '../CustomTextInput';
import { PasswordField } from '../PasswordField';
import { SadFace } from '../SadFace';

export default function DeleteAccount() {
  const dispatch = useDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const { token } = useApp();
  const [reason, setReason] = useState('');
  const [password, setPassword] = useState('');
  const [submit, isDeleting] = useSubmit(async () => {
    const outcome = await dispatch(deleteAccount(reason, password, token));
    if (outcome.kind !== 'ok') return;
    await signOut();
    notify.toast('Your account is deleted.');
  });
  return (
    <View style={styles.scene}>
      <ScrollView contentContainerStyle={{ paddingBottom: 20 + bottom }} keyboardShouldPersistTaps="handled">
        <View style={[styles.band, { paddingTop: 24 + top }]}>
          <SadFace size={96} />
        </View>
        <View style={styles.form}>
          <Text role="heading" style={styles.title}>
            WE'RE SORRY TO SEE YOU GO VELMO
          </Text>
          <Text style={styles.text}>
            Your account will be deleted as per our Terms and Conditions. Allow for 24 to 48 hours for
            deletion
          </Text>
          <CustomTextInput
            look="form"
            multiline
            placeholder="Help us get better. Please let us know why you are deleting your account."
            value={reason}
            onChangeText={setReason}
            style={styles.reason}
            textStyle={styles.reasonText}
          />
          <Text style={styles.text}>
            Naturally we'd love for you to stay, but if you wish to continue then please enter your password
            and tap the "Delete my account" button.
          </Text>
          <PasswordField
            look="form"
            placeholder="Enter your password to delete"
            words={['Show', 'Hide']}
            value={password}
            onChangeText={setPassword}
          />
          <Button
            label="DELETE MY ACCOUNT"
            disabled={!reason || !password}
            onPress={submit}
            color={Colors.ERROR}
          />
          <Button kind="plain" label="DO NOT DELETE MY ACCOUNT" onPress={router.pop} />
        </View>
      </ScrollView>
      <SpinnerOverlay loadingStatus={isDeleting} />
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: Colors.WHITE },
  band: { alignItems: 'center', paddingBottom: 24, backgroundColor: Colors.BLACK },
  form: { ...CommonStyles.column, gap: 16, padding: 20 },
  title: { ...CommonStyles.dimboRegular, fontSize: 30, textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  reason: { height: 120 },
  reasonText: { paddingVertical: 12, textAlignVertical: 'top' },
});
