// No scene opens this: only the gallery shows it.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import type { Phone } from '#/components/fields/PhoneField';
import { useDispatch, useSlice } from '#/core/data/store';
import { namibia } from '#/core/formats/currentCountry';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { startSession } from '#/core/user/session';
import { CustomTextInput } from '../CustomTextInput';
import { EmailField } from '../EmailField';
import { NumberField } from '../NumberField';
import { PasswordField } from '../PasswordField';
import { fetchOtp, submitAccountInformation } from '../requests/signup';
import { setAccountInformation, setSelectedCallingCode } from '../slices/signup';
import { validateEmail } from './validateEmail';

/** The first page of the older registration: name, phone number, e-mail address and password. */
export function AccountInformation({ onDone }: { onDone: () => void }) {
  // The names, phone number and e-mail address live in the signup slice, so they survive when
  // OlderRegistration replaces this page with the next one.
  const dispatch = useDispatch();
  const { accountInformation, callingCode } = useSlice('signup');
  const { firstname, lastname, email, mobilenumber } = accountInformation;
  // The store has the dial code but not the country, so the region that NumberField needs is kept
  // here.
  const [iso2, setIso2] = useState(namibia.iso2);
  // Secrets stay in this component and never enter the store.
  const [one_time_pin, setOtp] = useState('');
  const [password, setPassword] = useState('');
  // Used by both fetchOtp and the registration, so the code is requested for the same store
  // entries that are registered.
  const number = { cellphone: mobilenumber, cellphone_country_code: callingCode };

  // Makes the change handler of one field: set('firstname') called with "Selma" dispatches { info:
  // 'firstname', value: 'Selma' }.
  const set = (info: keyof typeof accountInformation) => (value: string) => {
    dispatch(setAccountInformation({ info, value }));
  };
  // One change in the phone field updates three values: the region here, the dial code and the
  // number in the store.
  const changePhone = (phone: Phone) => {
    setIso2(phone.iso2);
    dispatch(setSelectedCallingCode(phone.dialCode));
    set('mobilenumber')(phone.number);
  };

  const [sendCode, isSending] = useSubmit(async () => {
    if (!mobilenumber) return notify.alert('Error', 'Please enter mobile number');
    const outcome = await dispatch(fetchOtp(number));
    // Only a success is announced here. The code typed afterwards is not checked in this component
    // but sent with the registration.
    if (outcome.kind === 'ok') await notify.alert('Success', outcome.data.message);
  });

  const [register, isRegistering] = useSubmit(async () => {
    // Comes before the e-mail check, so that a blank address gets the message about missing
    // fields, not the one about an invalid address.
    if ([firstname, lastname, email, mobilenumber, password].includes('')) {
      return notify.alert('Error', 'Please complete all fields.');
    }
    if (!validateEmail(email)) return notify.alert('Error', 'Please enter a valid email address');
    // Renames the form's entries to the keys of Registration: firstname becomes name, lastname
    // becomes last_name.
    const person = { name: firstname, last_name: lastname, email, ...number };
    const outcome = await dispatch(
      submitAccountInformation({ ...person, password, one_time_pin, user_app_country: 'NA' }),
    );
    // Without a success the page and its entries stay as they are, and the user can press NEXT
    // again.
    if (outcome.kind !== 'ok') return;
    // Has to come before onDone: the next page sends its requests with the token and the account
    // that useApp provides.
    startSession(outcome.data);
    onDone();
  });

  return (
    <View style={styles.form}>
      <CustomTextInput variant="form" placeholder="Name" value={firstname} onChangeText={set('firstname')} />
      <CustomTextInput variant="form" placeholder="Surname" value={lastname} onChangeText={set('lastname')} />
      <NumberField
        variant="form"
        placeholder="E.g. 81 234 5678"
        phone={{ iso2, dialCode: callingCode, number: mobilenumber }}
        onChange={changePhone}
      />
      <CustomTextInput
        variant="form"
        placeholder="OTP"
        secureTextEntry
        value={one_time_pin}
        onChangeText={setOtp}
        action={<Button kind="plain" label="SEND OTP" disabled={isSending} onPress={sendCode} />}
      />
      <EmailField variant="form" placeholder="Email" value={email} onChangeText={set('email')} />
      <PasswordField variant="form" placeholder="Password" value={password} onChangeText={setPassword} />
      <Button label="NEXT" busy={isRegistering} onPress={register} />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 12, padding: 20 } });
