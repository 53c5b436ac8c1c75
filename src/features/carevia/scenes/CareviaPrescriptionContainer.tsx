import dayjs from 'dayjs';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { DateField } from '#/components/fields/DateField';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { EmptyList } from '#/components/lists/EmptyList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { type Problems, useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { nameOf } from '../cards/PersonCard';
import { withLine, withoutLine } from '../prescription';
import type { Appointment, PrescriptionItem } from '../records';
import { getAppointment, updatePrescription } from '../requests/appointments';
import { PrescriptionCard } from '../visit/PrescriptionCard';

type Line = Required<PrescriptionItem>;

const emptyLine: Line = {
  medication: '',
  dosage: '',
  quantity: '',
  startDate: '',
  endDate: '',
  reminder: '',
};

const check = ({ reminder, ...required }: Line): Problems<Line> =>
  Object.fromEntries(
    Object.entries(required).map(([field, value]) => [field, value ? '' : 'This field is required']),
  );

/** The consultant adds and deletes lines, each change saved at once. The patient can only read them. */
export default function CareviaPrescriptionContainer({
  appointment,
  userType,
  onUpdateSelectedAppointment,
  onUpdatePrescription,
}: SceneParams['careviaPrescription']) {
  const dispatch = useDispatch();
  const { color_main_hex } = useApp().business;
  // A draft, so that a save that ends after the user has left and come back still updates these lines.
  const {
    key,
    values: { lines },
    keep,
  } = useDraft(`appointment/${appointment.id}/prescription`, { lines: appointment.prescription });
  const [isAdding, setAdding] = useState(false);
  const form = useForm(emptyLine, { check, draft: `appointment/${appointment.id}/line` });
  const isConsultant = userType === 'doctor';

  /** Each save sends all lines, so load the newest ones first: another device may have added some. */
  const [save, isSaving] = useSubmit(
    async (changeLines: (newest: PrescriptionItem[]) => PrescriptionItem[]) => {
      const newest = await loadNewest(() => dispatch(getAppointment(appointment.id)));
      if (!newest) return false;
      const { prescription } = newest;
      if (!prescription) throw new TypeError("The prescription can't be read");
      const changed = changeLines(prescription);
      const outcome = await dispatch(updatePrescription(appointment.id, changed));
      if (outcome.kind !== 'ok') return false;
      keep({ lines: changed });
      onUpdateSelectedAppointment?.({ ...appointment, prescription: changed });
      onUpdatePrescription?.(changed);
      return true;
    },
    key,
  );
  // Until the line is saved, it can't be changed: a correction would be taken for the next line.
  const [add, isSavingLine] = useSubmit(async () => {
    if (form.validate() && (await save(newest => withLine(newest, lines, form.values)))) form.clear();
  }, form.key);
  const textOf = (field: keyof Line) => ({ ...form.field(field), readOnly: isSavingLine });
  const today = dayjs().format('YYYY-MM-DD');
  const dateOf = (field: 'startDate' | 'endDate') => ({
    min: today,
    value: form.values[field],
    onChange: form.set(field),
    ...form.errorProps(field),
  });

  return (
    <Screen
      title="Prescription"
      isSaving={isSaving}
      footer={userType === 'patient' && <Signed doctor={appointment.doctor} />}
    >
      <ScrollView contentContainerStyle={styles.lines}>
        {lines.map((item, index) => (
          <PrescriptionCard
            // biome-ignore lint/suspicious/noArrayIndexKey: two lines may be the same
            key={index}
            item={item}
            isSaving={isSaving}
            onDelete={isConsultant ? () => void save(newest => withoutLine(newest, lines, item)) : undefined}
          />
        ))}
        {!lines.length && <EmptyList text="No prescriptions" />}
      </ScrollView>
      {isConsultant && (
        <IconButton
          icon={Plus}
          label="Add a line"
          size={28}
          color={Colors.WHITE}
          onPress={() => setAdding(true)}
          style={[styles.add, { backgroundColor: color_main_hex }]}
        />
      )}
      <ModalCard visible={isAdding} onClose={() => setAdding(false)} label="Add a line" width={0.9}>
        <IconButton icon={X} label="Close" onPress={() => setAdding(false)} style={styles.close} />
        <View style={[styles.fields, isSavingLine && styles.waiting]}>
          <Form onSubmit={add} isReadyToType>
            <TextField label="Medication" placeholder="Enter your medication" {...textOf('medication')} />
            <TextField label="Dosage" placeholder="Enter your dosage" {...textOf('dosage')} />
            <TextField
              label="Quantity"
              placeholder="Enter your quantity"
              keyboardType="numeric"
              {...textOf('quantity')}
            />
            <DateField
              label="Duration (Start)"
              placeholder="Tap to select start date"
              {...dateOf('startDate')}
            />
            <DateField label="Duration (End)" placeholder="Tap to select end date" {...dateOf('endDate')} />
            <TextField label="Reminder" placeholder="Enter reminder" {...textOf('reminder')} />
          </Form>
          <Button label="ADD" kind="primary" busy={isSaving} onPress={add} />
        </View>
      </ModalCard>
    </Screen>
  );
}

/** The consultant's name, licence number and signature. */
const Signed = ({ doctor }: Pick<Appointment, 'doctor'>) => (
  <Footer>
    <View>
      <Text style={styles.name}>{nameOf(doctor.user)}</Text>
      <Text style={styles.license}>{`License No: ${doctor.license_number}`}</Text>
    </View>
    {doctor.signature && (
      <Picture source={doctor.signature.url} fit="contain" label="Signature" style={styles.signature} />
    )}
  </Footer>
);

const styles = StyleSheet.create({
  // Space at the end, so that the last card can be scrolled above the round button.
  lines: { padding: 16, paddingBottom: 96 },
  add: {
    ...CommonStyles.iosShadow2,
    position: 'absolute',
    right: 20,
    bottom: 20,
    width: 60,
    height: 60,
    borderRadius: 30,
  },
  close: { alignSelf: 'flex-end' },
  fields: { alignSelf: 'stretch', gap: 14 },
  waiting: { pointerEvents: 'none' },
  name: { ...CommonStyles.heeboBold, fontSize: 16, lineHeight: 23 },
  license: { fontSize: 14, lineHeight: 20 },
  signature: { width: 100, height: 100 },
});
