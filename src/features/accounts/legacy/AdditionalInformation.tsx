// No scene opens this: only the gallery shows it.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useDispatch, useSlice } from '#/core/data/store';
import { isValidDate } from '#/core/forms/checks';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { CustomTextInput } from '../CustomTextInput';
import { GenderField, PlaceFields } from '../profile/PersonFields';
import { useProfile } from '../profile/useProfile';
import type { AdditionalInformation as Entered, FormEntry, Person } from '../records';
import { redeemCode } from '../requests/signup';
import { setAdditionalInformation } from '../slices/signup';
import { DateOfBirthPicker } from './DateOfBirthPicker';

const NO_DATE =
  'Double check the month, day and year you entered for your birthday. The current combination isn’t a valid date';

/** The second page of the older registration. */
export function AdditionalInformation({ onDone }: { onDone: () => void }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { savePerson } = useProfile();
  const { additionalInformation: person, townSuburbList } = useSlice('signup');
  // The referral code has its own request and button. The save below neither reads nor sends it.
  const [code, setCode] = useState('');

  // The fields may report several values at once, but the slice takes one entry per dispatch.
  // Choosing a country reports country, town and suburb, which makes three dispatches.
  const change = (changed: Partial<Person>) => {
    for (const [info, value] of Object.entries(changed)) {
      // Object.entries loses the link between a key and the type of its value, hence the cast. It
      // holds because the keys of Person are also keys of the slice's form.
      dispatch(setAdditionalInformation({ info, value } as FormEntry<Entered>));
    }
  };

  const [redeem, isRedeeming] = useSubmit(async () => {
    if (!code) return notify.alert('Error', 'Please enter referral code');
    const outcome = await dispatch(redeemCode(code, token));
    if (outcome.kind === 'ok') await notify.alert('Success', outcome.data.message);
  });

  // The checks run from top to bottom and stop at the first problem, so the user sees one alert at
  // a time.
  const [save, isSaving] = useSubmit(async () => {
    const { dateofbirth, country, town } = person;
    // The picker reports "0000-00-00" as soon as it mounts. An untouched date is therefore not
    // empty and gets to the next check.
    if (!dateofbirth) return notify.alert('Error', 'Please enter your birthday');
    // The picker offers 31 days for every month, so combinations such as "2001-02-31" can arrive
    // here.
    if (!isValidDate(dateofbirth)) return notify.alert('Error', NO_DATE);
    if (!country) return notify.alert('Error', 'Please select a country.');
    // A town is required only if the store has towns to choose from; otherwise a country without
    // towns could never be saved.
    if (townSuburbList.length && !town) return notify.alert('Error', 'Please select a town.');
    // savePerson resolves with false when the request did not succeed, and then this page stays
    // open.
    if (await savePerson(person)) onDone();
  });

  return (
    <View style={styles.form}>
      <Text role="heading" style={styles.title}>
        ADD ADDITIONAL INFORMATION
      </Text>
      <Field label="REFERRAL CODE (Optional)">
        <CustomTextInput
          variant="form"
          aria-label="Referral code"
          placeholder="NONE"
          autoCapitalize="none"
          value={code}
          onChangeText={setCode}
          action={<Button kind="plain" label="REDEEM" disabled={isRedeeming} onPress={redeem} />}
        />
      </Field>
      <GenderField person={person} onChange={change} />
      <Field label="DATE OF BIRTH">
        <DateOfBirthPicker onChange={dateofbirth => change({ dateofbirth })} />
      </Field>
      <PlaceFields person={person} onChange={change} countryLabel="COUNTRY OF RESIDENCE" hasSuburb />
      <Button label="NEXT" busy={isSaving} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12, padding: 20 },
  title: { ...CommonStyles.heeboBold, fontSize: 16 },
});
