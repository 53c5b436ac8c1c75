import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useDispatch, useSlice } from '#/core/store';
import { useForm } from '#/core/useForm';
import { useSubmit } from '#/core/useSubmit';
import { CustomTextInput } from '../CustomTextInput';
import { type Person, PersonFields } from '../profile/PersonFields';
import { useProfile } from '../profile/useProfile';
import { redeemCode } from '../slices/signup';

const nobody: Person = { gender: 'female', dateofbirth: '' };

/** The second step of the older registration. */
export function AdditionalInformation({ onDone }: { onDone: () => void }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { savePerson } = useProfile();
  const { townSuburbList } = useSlice('signup');
  const { values, change } = useForm(nobody);
  const [code, setCode] = useState('');

  const [redeem, isRedeeming] = useSubmit(async () => {
    if (!code) return notify.alert('Error', 'Please enter referral code');
    const outcome = await dispatch(redeemCode(code, token));
    if (outcome.kind === 'ok') await notify.alert('Success', outcome.data.message);
  });

  const [save, isSaving] = useSubmit(async () => {
    if (!values.dateofbirth) return notify.alert('Error', 'Please enter your birthday');
    if (!values.country) return notify.alert('Error', 'Please select a acountry.');
    if (townSuburbList.length && !values.town) return notify.alert('Error', 'Please select a town.');
    if (await savePerson(values)) onDone();
  });

  return (
    <View style={styles.form}>
      <CustomTextInput
        look="form"
        aria-label="Referral code"
        placeholder="NONE"
        autoCapitalize="none"
        value={code}
        onChangeText={setCode}
        action={<Button kind="plain" label="REDEEM" disabled={isRedeeming} onPress={redeem} />}
      />
      <PersonFields person={values} onChange={change} hasSuburb />
      <Button label="NEXT" busy={isSaving} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 12, padding: 20 } });
