import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { type Phone, PhoneField } from '#/components/fields/PhoneField';
import { SelectField } from '#/components/fields/SelectField';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { WORKED } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import Country from '#/core/formats/country';
import { namibia } from '#/core/formats/currentCountry';
import { isEquivalent } from '#/core/forms/draft';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { isOn } from '#/core/platform/read';
import type { Account } from '#/core/platform/records';
import { app } from '#/core/user/app';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import { keepAccount } from '#/core/user/session';
import { withTimeout } from '#/core/withTimeout';
import { reloadAccount } from '#/features/accounts';
import { BirthdayField, PasswordField } from '#/features/accounts/widgets';
import { DeleteAccountModal } from '../edit/DeleteAccountModal';
import { GenderField } from '../edit/GenderField';
import { LocationModal, usePicks } from '../edit/LocationModal';
import { ProfilePhoto } from '../edit/ProfilePhoto';
import {
  isWarningCertain,
  numberProblem,
  toAccountFields,
  toEntry,
  toRequest,
  withNewerPhoto,
} from '../edit/profile';
import { getCountries, updateProfileInformation } from '../slices/editProfile';

export default function EditProfileContainer() {
  const { account } = useApp();
  return account && <EditProfile account={account} />;
}

const noPasswords = { password: '', confirmPassword: '' };

function EditProfile({ account }: { account: Account }) {
  const dispatch = useDispatch();
  const user = useApp();
  const countries = useLoad(() => dispatch(getCountries(user.token)));
  const [picks, setPicks] = usePicks();
  const [shown, setShown] = useState<'location' | 'delete' | null>(null);
  const close = () => setShown(null);

  const stored = toEntry(account);
  const form = useForm(stored, { draft: 'profile' });
  const { values, change, set, field } = form;
  // A form of its own without a draft, so that passwords are gone when the scene closes.
  const passwords = useForm(noPasswords);
  const { password, confirmPassword } = passwords.values;
  const isChanged = form.isChanged || passwords.isChanged;
  const { dialCode } = values.phone;
  const [chosen, setChosen] = useState<Phone>();
  // Several countries share a dial code. The chosen one counts until the dial code changes.
  const { iso2 } =
    chosen?.dialCode === dialCode ? chosen : (Country.getCountryDataByDialCode(dialCode) ?? namibia);

  const [save, isSaving] = useSubmit(async () => {
    if (!isChanged) return;
    if (password !== confirmPassword) return notify.alert('Error', 'Password must be the same');
    const problem = numberProblem(values.phone, stored.phone);
    if (problem) notify.alert('Invalid Phone Number', problem);
    if (problem && isWarningCertain(values.phone)) return;
    // The request contains the whole profile. Reload it first, so as not to undo changes of another device.
    await withTimeout(dispatch(reloadAccount(user.token)));
    const { account: newest, token } = app.get();
    // The user may have signed out meanwhile, and another one may have signed in.
    if (!newest || token !== user.token) return;
    const sent = form.applyTo(toEntry(newest));
    const profile = toRequest(account.id, sent, password);
    const outcome = await dispatch(updateProfileInformation(profile, user.token));
    if (outcome.kind === 'failed') {
      // The platform may have saved it. Without the newest account, the user couldn't return to an old value.
      await withTimeout(dispatch(reloadAccount(user.token)));
      const { account: now } = app.get();
      if (now && isEquivalent(toRequest(now.id, toEntry(now)), profile)) notify.toast(WORKED);
    }
    if (outcome.kind !== 'ok') return;
    // The response may lack some of the fields that were saved.
    const response = { ...toAccountFields(sent), ...outcome.data };
    const saved = withNewerPhoto(response, newest, app.get().account);
    // The form must get the new account at once. Otherwise an entry that was changed back meanwhile would count as old.
    const isKept = keepAccount(saved);
    // The stored account may contain more than the response.
    form.keep(toEntry(app.get().account ?? saved), sent);
    await isKept;
    // Keeps a password that the user has typed meanwhile.
    passwords.keep(noPasswords, passwords.values);
    notify.toast('Profile successfully updated');
  }, form.key);

  return (
    <Screen
      title="Edit Profile"
      scrolls
      isSaving={isSaving}
      contentStyle={styles.page}
      footer={(isChanged || isSaving) && <FooterButton label="SAVE CHANGES" onPress={save} />}
    >
      <ProfilePhoto />
      <Form onSubmit={save}>
        <Unsaved form={form} />
        <TextField label="NAME" placeholder="Name" isName {...field('name')} />
        <TextField label="SURNAME" placeholder="Surname" isName {...field('last_name')} />
        <TextField
          label="EMAIL"
          placeholder="Email address"
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          {...field('email')}
        />
        <Field label="PASSWORD">
          <PasswordField
            variant="form"
            placeholder="Password"
            autoComplete="new-password"
            style={styles.password}
            textStyle={styles.passwordText}
            {...passwords.field('password')}
          />
        </Field>
        <Field label="CONFIRM PASSWORD">
          <PasswordField
            variant="form"
            placeholder="Confirm Password"
            autoComplete="new-password"
            style={styles.password}
            textStyle={styles.passwordText}
            {...passwords.field('confirmPassword')}
          />
        </Field>
        <PhoneField
          label="MOBILE NUMBER"
          placeholder="Cellphone"
          keepsZero
          phone={{ iso2, ...values.phone }}
          onChange={phone => {
            setChosen(phone);
            change({ phone: { dialCode: phone.dialCode, number: phone.number } });
          }}
        />
        <GenderField value={values.gender} onChange={set('gender')} />
        <BirthdayField value={values.date_of_birth} onChange={set('date_of_birth')} />
        <SelectField
          label="LOCATION"
          placeholder="Select location"
          text={values.locationName}
          onPress={() => setShown('location')}
        />
      </Form>
      {/* In Mauritius it is only for those who have a PIN and may have forgotten it. */}
      {(!isInMauritius(user) || isOn(user.userAccountStatus?.has_security_pin)) && (
        <Entry
          label="PAYMENT SECURITY PIN"
          color={Colors.WHITE}
          background={Colors.BLACK}
          onPress={() => router.open('paymentSecurity')}
        />
      )}
      <Entry
        label="DELETE MY ACCOUNT"
        color={Colors.ERROR}
        background="#FFCFC5"
        onPress={() => setShown('delete')}
      />
      {shown === 'location' && (
        <LocationModal
          picks={picks}
          countries={countries}
          onPick={(picked, { id, name }) => {
            setPicks(picked);
            change({ location_id: id, locationName: name });
          }}
          onClose={close}
        />
      )}
      <DeleteAccountModal
        showDeleteAccountModal={shown === 'delete'}
        handleDeleteModal={close}
        handleDeleteAction={() => {
          close();
          router.open('DeleteAccount');
        }}
      />
    </Screen>
  );
}

interface EntryProps {
  label: string;
  color: string;
  background: string;
  onPress: () => void;
}

/** A full-width button that leads to another page. */
function Entry({ label, color, background, onPress }: EntryProps) {
  return (
    <Touchable onPress={onPress} style={[styles.entry, { backgroundColor: background }]}>
      <Text style={[styles.label, { color }]}>{label}</Text>
      <ChevronRight size={22} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20 },
  // The same look as the fields around it.
  password: { ...CommonStyles.textInputStyle, paddingHorizontal: 0 },
  passwordText: { height: 44, paddingHorizontal: 12 },
  entry: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    borderRadius: 10,
  },
  label: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 15 },
});
