import { StyleSheet } from 'react-native';
import { TextInput } from '#/components/fields/TextInput';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch } from '#/core/data/store';
import { isEquivalent, useDraft } from '#/core/forms/draft';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import type { SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { getAppointment, updateConsultationNote } from '../requests/appointments';

const nothing = { texts: [] as string[] };

const CHANGED = 'Replace what was written on another device?';

/** Where a consultant writes the notes of an appointment. */
export default function CareviaConsultationNoteContainer({
  appointment,
  onUpdateSelectedAppointment,
}: SceneParams['careviaConsultationNote']) {
  const dispatch = useDispatch();
  const form = useForm(
    { notes: appointment.consultation_notes },
    { draft: `appointment/${appointment.id}/notes` },
  );
  const { notes } = form.values;
  /** The texts that the user has changed or sent here, also before they left and came back. */
  const known = useDraft(`appointment/${appointment.id}/known notes`, nothing);
  const remember = () => known.change(({ texts }) => ({ texts: [...texts, notes] }));
  const [save, isSaving] = useSubmit(async () => {
    const newest = await loadNewest(() => dispatch(getAppointment(appointment.id)));
    if (!newest) return;
    const { consultation_notes: stored } = newest;
    remember();
    // Any other text was written on another device.
    const isKnown = [...known.values.texts, notes].some(text => isEquivalent(text, stored));
    if (!isKnown && !(await notify.confirm(CHANGED, stored, 'Replace', 'Cancel'))) return;
    const outcome = await dispatch(updateConsultationNote(appointment.id, notes));
    if (outcome.kind !== 'ok') return;
    // `notes` is the text that was sent. Later changes aren't saved yet.
    form.keep({ notes });
    onUpdateSelectedAppointment?.({ ...appointment, consultation_notes: notes });
  }, form.key);
  return (
    <Screen
      title="Consultation Note"
      isSaving={isSaving}
      footer={<FooterButton label="SAVE" onPress={() => void save()} />}
    >
      <Unsaved form={form} style={styles.unsaved} />
      <TextInput
        aria-label="Consultation Note"
        placeholder="Enter your notes"
        value={notes}
        onChangeText={text => {
          // The field shows the stored text. Once it is changed, it hides what other devices write.
          if (!form.isChanged) remember();
          form.set('notes')(text);
        }}
        multiline
        returnKeyType="done"
        style={styles.notes}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  unsaved: { margin: 16, marginBottom: 0 },
  notes: { flex: 1, padding: 16, fontSize: 16, lineHeight: 24, textAlignVertical: 'top' },
});
