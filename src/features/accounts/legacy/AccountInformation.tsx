import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { namibia } from '#/core/currentCountry';
import { notify } from '#/core/notify';
import { startSession } from '#/core/session';
import { useDispatch } from '#/core/store';
import { useForm } from '#/core/useForm';
import { useSubmit } from '#/core/useSubmit';
import { CustomTextInput } from '../CustomTextInput';
import { EmailField } from '../EmailField';
import { NumberField } from '../NumberField';
import { PasswordField } from '../PasswordField';
import { fetchOtp, submitAccountInformation } from '../slices/signup';
import { isEmail, phoneIn } from '../userName';

const empty = { name: '', last_name: '', one_time_pin: '', email: '', password: '' };

/** The first step of the older registration: all about the account on one page. */
export function AccountInformation({ onDone }: { onDone: () => void }) {
  const dispatch = useDispatch();
  const { values, set } = useForm(empty);
  const [phone, setPhone] = useState(() => phoneIn(namibia));
  const number = { cellphone: phone.number, cellphone_country_code: phone.dialCode };

  const [sendCode, isSending] = useSubmit(async () => {
    if (!phone.number) return notify.alert('Error', 'Please enter mobile number');
    const outcome = await dispatch(fetchOtp(number));
    if (outcome.kind === 'ok') await notify.alert('Success', outcome.data.message);
  });

  const [register, isRegistering] = useSubmit(async () => {
    const { one_time_pin: _optional, ...needed } = values;
    if (!phone.number || Object.values(needed).includes('')) {
      return notify.alert('Error', 'Please complete all fields.');
    }
    if (!isEmail(values.email)) return notify.alert('Error', 'Please enter a valid email address');
    const registration = { ...values, ...number, user_app_country: 'NA' };
    const outcome = await dispatch(submitAccountInformation(registration));
    if (outcome.kind !== 'ok') return;
    await startSession(outcome.data);
    onDone();
  });

  return (
    <View style={styles.form}>
      <CustomTextInput look="form" placeholder="Name" value={values.name} onChangeText={set('name')} />
      <CustomTextInput
        look="form"
        placeholder="Surname"
        value={values.last_name}
        onChangeText={set('last_name')}
      />
      <NumberField look="form" placeholder="E.g. 81 234 5678" phone={phone} onChange={setPhone} />
      <CustomTextInput
        look="form"
        placeholder="OTP"
        secureTextEntry
        value={values.one_time_pin}
        onChangeText={set('one_time_pin')}
        action={<Button kind="plain" label="SEND OTP" disabled={isSending} onPress={sendCode} />}
      />
      <EmailField look="form" placeholder="Email" value={values.email} onChangeText={set('email')} />
      <PasswordField
        look="form"
        placeholder="Password"
        value={values.password}
        onChangeText={set('password')}
      />
      <Button label="NEXT" busy={isRegistering} onPress={register} />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 12, padding: 20 } });
