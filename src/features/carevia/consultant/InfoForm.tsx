import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { DateField } from '#/components/fields/DateField';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { DoctorDetail, Id } from '../records';
import { getDoctorInfo, updateDoctorInfo } from '../requests/consultants';
import { Specialties } from './Specialties';
import { usePictureChoice } from './usePictureChoice';

const UPDATED = 'Your information was successfully updated';
const WELCOME =
  'Dear Consultant, welcome to the Carevia team! Before you will be able to receive appointments we will verify your profile and if registered with us as medical professional your medical licence number. Within 24 hours you will receive an email from us which you can sign digitally online, this digital signature is only important if you are a medical professional that hands out prescription medication. After that you will be live and able to receive appointments. In the meantime please update your Time Slots on the app so you are ready. Thanks';

const startOf = (detail: DoctorDetail | null) => ({
  licenseNumber: detail?.license_number ?? '',
  dateOfBirth: detail?.date_of_birth ?? '',
  price: detail?.price ?? '',
  designation: detail?.designation ?? '',
  hospital: detail?.hospital ?? '',
  about: detail?.about ?? '',
  specialties: detail?.specialties ?? [],
  signatureImageName: detail?.signature?.name ?? '',
  signature: detail?.signature?.url ?? '',
});

type Info = ReturnType<typeof startOf>;

const missing = (text: string) => (text.trim() ? undefined : 'This field is required');
const check = ({ dateOfBirth, price, designation }: Info) => ({
  dateOfBirth: missing(dateOfBirth),
  price: missing(price),
  designation: missing(designation),
});

/** The form for the details that patients read about a consultant, and for the signature on prescriptions. */
export function InfoForm({ userId, detail }: { userId: Id; detail: DoctorDetail | null }) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const form = useForm(startOf(detail), { check, draft: `consultant/${userId}/info` });
  const { values, field, set } = form;
  const picture = usePictureChoice(({ name, url }) =>
    form.change({ signatureImageName: name, signature: url }),
  );

  const [submit, isSaving] = useSubmit(async () => {
    if (!form.validate()) return;
    if (!values.specialties.length) return notify.alert('Info', 'Please select specialties');
    const newest = await loadNewest(() => dispatch(getDoctorInfo(userId)));
    if (newest === undefined) return;
    const sent = form.applyTo(startOf(newest));
    const { licenseNumber, dateOfBirth, price, designation, about, hospital, signature, specialties } = sent;
    const info = {
      license_number: licenseNumber,
      date_of_birth: dateOfBirth,
      price,
      designation,
      about,
      hospital,
      // Only a new signature is sent.
      signature: signature === newest?.signature?.url ? '' : signature,
      specialties,
    };
    const { kind } = await dispatch(updateDoctorInfo(userId, info));
    if (kind !== 'ok') return;
    form.keep(sent);
    if (!isStillHere()) notify.toast(UPDATED);
    else if (newest?.is_verified) notify.alert('Success', UPDATED);
    else notify.alert('Welcome', WELCOME);
  }, form.key);

  return (
    <Screen
      title="Doctor Info"
      scrolls
      isSaving={isSaving}
      contentStyle={styles.form}
      footer={<FooterButton label="SUBMIT" onPress={submit} />}
    >
      <Form onSubmit={submit}>
        <Unsaved form={form} />
        <TextField
          label="License Number (Optional)"
          placeholder="Enter your license number"
          {...field('licenseNumber')}
        />
        <DateField
          label="Date Of Birth (Required)"
          placeholder="Tap to select date"
          value={values.dateOfBirth}
          max={dayjs().format('YYYY-MM-DD')}
          onChange={set('dateOfBirth')}
          {...form.errorProps('dateOfBirth')}
        />
        <TextField
          label="Professional Fee (Required)"
          placeholder="Enter your professional fee"
          inputMode="decimal"
          {...field('price')}
        />
        <TextField
          label="Designation (Required)"
          placeholder="Enter your designation"
          {...field('designation')}
        />
        <TextField label="Workspace (Optional)" placeholder="Enter your workspace" {...field('hospital')} />
        <TextField
          label="About (Optional)"
          placeholder="Tell something about yourself"
          multiline
          returnKeyType="done"
          {...field('about')}
        />
        <Field label="Upload Signature Image (Required)">
          <View style={styles.row}>
            <Text numberOfLines={1} style={[styles.name, !values.signatureImageName && styles.placeholder]}>
              {values.signatureImageName || 'Tap "Upload"'}
            </Text>
            <Button label="Upload" kind="outline" onPress={picture.open} />
          </View>
          <Text style={styles.note}>This image will be added on your prescription</Text>
          {values.signature !== '' && (
            <Picture source={values.signature} fit="contain" label="Your signature" style={styles.preview} />
          )}
        </Field>
        <Specialties chosen={values.specialties} onChange={set('specialties')} />
      </Form>
      {picture.sheet}
    </Screen>
  );
}

const styles = StyleSheet.create({
  form: { gap: 18, padding: 16, paddingBottom: 32 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, paddingHorizontal: 16, fontSize: 15 },
  placeholder: { color: Colors.GREY_2 },
  note: { fontSize: 13, color: Colors.GREY_3 },
  preview: { width: 150, height: 100 },
});
