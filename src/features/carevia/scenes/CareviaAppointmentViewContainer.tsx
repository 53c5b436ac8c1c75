import ClipboardPlus from 'lucide-react-native/icons/clipboard-plus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useChanges } from '#/core/changes';
import { useDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import { listOf } from '#/core/read';
import { router, type SceneParams } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { writeStart } from '../appointmentTimes';
import type { Appointment, Role } from '../records';
import {
  deleteAppointmentImage,
  getAppointment,
  getAppointmentToken,
  updateAppointmentImage,
  updateAppointmentStatus,
} from '../requests/appointments';
import { Detail } from '../visit/Detail';
import { PersonHead } from '../visit/PersonHead';
import { Photos } from '../visit/Photos';
import { PrescriptionCard } from '../visit/PrescriptionCard';
import { useTimes } from '../visit/useTimes';

const noPhoto = { photo: '' };
const fieldOf = { patient: 'appointment_images', doctor: 'doctor_images' } as const;

/** The newest of an appointment. What never changes stands on its card, and may be missing elsewhere. */
function renew(card: Appointment, newest: Appointment): Appointment {
  const { id, appointment_number, comments, doctor, patient, doctor_user_id } = card;
  return { ...newest, id, appointment_number, comments, doctor, patient, doctor_user_id };
}

/** One appointment, as each of its two sides sees it and works on it. */
export default function CareviaAppointmentViewContainer({
  appointment: card,
  userType,
}: SceneParams['careviaAppointmentView']) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const role = useSlice('carevia').auth?.user.type;
  const isConsultant = role === 'doctor';
  const visit = useLoad(() => dispatch(getAppointment(card.id)), card.id);
  useChanges(['appointments'], visit.reload);
  const keep = (change: Partial<Appointment>) => visit.change(held => ({ ...held, ...change }));
  const appointment = visit.data ? renew(card, visit.data) : card;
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
    if (outcome.kind === 'ok') keep({ status: 'completed' });
  });
  const askToComplete = async () => {
    if (!consultation_notes) return notify.alert('Please enter your consultation notes');
    if (await notify.confirm('Are you sure?', '')) await complete();
  };

  const unsent = useDraft(`appointment/${id}/photo`, noPhoto);
  const [addPhoto, isAdding] = useSubmit(async (side: Role, photo: string) => {
    const field = fieldOf[side];
    unsent.change({ photo });
    const answer = await dispatch(updateAppointmentImage(id, side, photo));
    // Without an answer it may be done all the same.
    const outcome = answer.kind === 'failed' ? await dispatch(getAppointment(id)) : answer;
    if (outcome.kind !== 'ok') return;
    const photos = outcome.data[field];
    keep({ [field]: photos });
    if (answer.kind === 'ok' || listOf(photos).length > listOf(appointment[field]).length) unsent.clear();
  });
  const [removePhoto, isRemoving] = useSubmit(async (side: Role, photo: string) => {
    const field = fieldOf[side];
    // All that are to stay go out: one may have been added in another window.
    const newest = await dispatch(getAppointment(id));
    if (newest.kind !== 'ok') return;
    const photos = listOf(newest.data[field]);
    const place = photos.indexOf(photo);
    const remaining = photos.filter((_, other) => other !== place);
    const answer = await dispatch(deleteAppointmentImage(id, side, remaining));
    const outcome = answer.kind === 'failed' ? await dispatch(getAppointment(id)) : answer;
    if (outcome.kind === 'ok') keep({ [field]: outcome.data[field] });
  });
  const isChangingPhotos = isAdding || isRemoving;
  const photosOf = (side: Role) => ({
    photos: visit.data ? appointment[fieldOf[side]] : undefined,
    own:
      role === side
        ? {
            unsent: isChangingPhotos ? '' : unsent.values.photo,
            forget: unsent.clear,
            add: (photo: string) => void addPhoto(side, photo),
            remove: (photo: string) => void removePhoto(side, photo),
          }
        : undefined,
  });

  /** Editors save the whole text or list: begun on an older copy, they would undo what was written since. */
  const [edit, isOpening] = useSubmit(async (open: (newest: Appointment) => void) => {
    if (!visit.data) await visit.reload();
    const newest = await dispatch(getAppointment(id));
    if (newest.kind !== 'ok' || !isStillHere()) return;
    keep(newest.data);
    open(renew(card, newest.data));
  });
  const editNotes = () =>
    edit(appointment =>
      router.open('careviaConsultationNote', {
        appointment,
        onUpdateSelectedAppointment: ({ consultation_notes }) => keep({ consultation_notes }),
      }),
    );
  const openPrescription = ({ prescription, ...appointment }: Appointment) => {
    if (!prescription) return;
    router.open('careviaPrescription', {
      appointment: { ...appointment, prescription },
      userType,
      onUpdateSelectedAppointment: ({ prescription }) => keep({ prescription }),
    });
  };

  const canCall = !isOver;
  const canComplete = isConsultant && status !== 'completed' && (isOver ? status === 'pending' : isStarted);
  return (
    <Screen
      title="Appointment Details"
      scrolls
      contentStyle={styles.content}
      isBusy={visit.status === 'loading' || isCalling || isCompleting || isChangingPhotos || isOpening}
      footer={
        (canCall || canComplete) && (
          <Footer>
            {canCall && <Button label="START CALL" kind="primary" onPress={call} />}
            {canComplete && <Button label="COMPLETE" kind="outline" onPress={askToComplete} />}
          </Footer>
        )
      }
    >
      {/* What stands below is as old as the card that led here. */}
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
      <Photos title="Customer Photos" {...photosOf('patient')} />
      <Photos title="Consultant Photos" {...photosOf('doctor')} />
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
