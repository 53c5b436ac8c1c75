import ClipboardPlus from 'lucide-react-native/icons/clipboard-plus';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useReloadOnChange } from '#/core/data/changes';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch, useSlice } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { writeStart } from '../appointmentTimes';
import type { Appointment } from '../records';
import { getAppointment, getAppointmentToken, updateAppointmentStatus } from '../requests/appointments';
import { Detail } from '../visit/Detail';
import { PersonHead } from '../visit/PersonHead';
import { Photos } from '../visit/Photos';
import { PrescriptionCard } from '../visit/PrescriptionCard';
import { usePhotos } from '../visit/usePhotos';
import { useTimes } from '../visit/useTimes';

/** Updates an appointment, but keeps the fields that never change: the newer record may lack them. */
function renew(listed: Appointment, newest: Appointment): Appointment {
  const { id, appointment_number, comments, doctor, patient, doctor_user_id } = listed;
  return { ...newest, id, appointment_number, comments, doctor, patient, doctor_user_id };
}

/** The details of an appointment, with the actions of the patient or of the consultant. */
export default function CareviaAppointmentViewContainer({
  appointment: listedAppointment,
  userType,
}: SceneParams['careviaAppointmentView']) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const role = useSlice('carevia').auth?.user.type;
  const isConsultant = role === 'doctor';
  const visit = useLoad(() => dispatch(getAppointment(listedAppointment.id)), listedAppointment.id);
  useReloadOnChange(['appointments'], visit.reload);
  const applyChange = (change: Partial<Appointment>) => visit.change(current => ({ ...current, ...change }));
  const [isCompleted, setCompleted] = useState(false);
  const loaded = visit.data ? renew(listedAppointment, visit.data) : listedAppointment;
  const appointment = isCompleted ? { ...loaded, status: 'completed' } : loaded;
  const { id, status, room_name, consultation_notes, prescription, doctor, patient } = appointment;
  const { isAhead, isStarted, isOver } = useTimes(appointment);

  const [call, isCalling] = useSubmit(async () => {
    const outcome = await dispatch(getAppointmentToken(id));
    if (outcome.kind === 'ok' && isStillHere()) {
      router.open('careviaAppointmentVideo', { token: outcome.data, room_name });
    }
  });

  const [complete, isCompleting] = useSubmit(async () => {
    const outcome = await dispatch(updateAppointmentStatus(id));
    if (outcome.kind === 'ok') setCompleted(true);
  });
  const askToComplete = async () => {
    if (!consultation_notes) return notify.alert('Please enter your consultation notes');
    if (await notify.confirm('Are you sure?', '')) await complete();
  };

  const photos = usePhotos(appointment, applyChange);

  /**
   * Loads the newest appointment before an editor opens. Editors save the whole text or list, so with an
   * older copy they would undo newer changes.
   */
  const [edit, isOpening] = useSubmit(async (open: (newest: Appointment) => void) => {
    // `applyChange` can only change an appointment that is loaded.
    if (!visit.data) await visit.reload();
    const newest = await loadNewest(() => dispatch(getAppointment(id)));
    if (!newest || !isStillHere()) return;
    applyChange(newest);
    open(renew(listedAppointment, newest));
  });
  const editNotes = () =>
    edit(appointment =>
      router.open('careviaConsultationNote', {
        appointment,
        onUpdateSelectedAppointment: ({ consultation_notes }) => applyChange({ consultation_notes }),
      }),
    );
  const openPrescription = ({ prescription, ...appointment }: Appointment) => {
    if (!prescription) return;
    router.open('careviaPrescription', {
      appointment: { ...appointment, prescription },
      userType,
      onUpdateSelectedAppointment: ({ prescription }) => applyChange({ prescription }),
    });
  };

  const canCall = !isOver;
  const canComplete = isConsultant && status !== 'completed' && (isOver ? status === 'pending' : isStarted);
  return (
    <Screen
      title="Appointment Details"
      scrolls
      contentStyle={styles.content}
      isBusy={visit.status === 'loading' || isCalling || isCompleting || photos.isBusy || isOpening}
      footer={
        (canCall || canComplete) && (
          <Footer>
            {canCall && <Button label="START CALL" kind="primary" onPress={call} />}
            {canComplete && <Button label="COMPLETE" kind="outline" onPress={askToComplete} />}
          </Footer>
        )
      }
    >
      {/* Loading failed, so the data below comes from the list and may be outdated. */}
      {visit.status === 'failed' && <TryAgain onPress={visit.reload} />}
      {userType === 'doctor' ? (
        <PersonHead
          person={patient.user}
          action={
            <Button
              label="History"
              kind="outline"
              small
              icon={ClipboardPlus}
              onPress={() => router.open('careviaMedicalHistory', { patientUserId: patient.user.id })}
            />
          }
        />
      ) : (
        <PersonHead person={doctor.user} detail={doctor.designation} />
      )}
      <Detail title="Status">
        <Text style={[styles.status, status === 'pending' && styles.pending]}>{status.toUpperCase()}</Text>
      </Detail>
      <Detail title="Appointment No." text={appointment.appointment_number} />
      <Detail
        title="Date & Time"
        text={writeStart(appointment)}
        action={
          isConsultant &&
          isAhead && (
            <Button
              label="Change"
              kind="plain"
              small
              onPress={() => router.open('careviaChangeSchedule', { appointment })}
            />
          )
        }
      />
      <Detail title="Customer's Name" text={appointment.patient_name} />
      <Detail title="Comments" text={appointment.comments} />
      <Detail
        title="Notes"
        text={consultation_notes}
        action={isConsultant && <IconButton icon={Plus} label="Write notes" onPress={editNotes} />}
      />
      <Detail
        title="Prescription"
        text={prescription && (prescription.length ? undefined : '')}
        action={
          prescription &&
          (isConsultant ? (
            <IconButton icon={Plus} label="Write prescription" onPress={() => edit(openPrescription)} />
          ) : (
            role && <Button label="View" kind="plain" small onPress={() => openPrescription(appointment)} />
          ))
        }
      >
        {prescription?.map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may be the same
          <PrescriptionCard key={index} item={item} />
        ))}
      </Detail>
      <Photos title="Customer Photos" {...(visit.data && photos.of('patient'))} />
      <Photos title="Consultant Photos" {...(visit.data && photos.of('doctor'))} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: 16, padding: 16, paddingBottom: 32 },
  status: {
    ...CommonStyles.heeboBold,
    alignSelf: 'flex-start',
    paddingHorizontal: 12,
    paddingVertical: 3,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 13,
    color: Colors.BLACK,
    backgroundColor: '#00cc00',
  },
  pending: { color: Colors.WHITE, backgroundColor: '#535353' },
});
