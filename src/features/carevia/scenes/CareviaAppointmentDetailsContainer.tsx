import { StyleSheet } from 'react-native';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useSlice } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { router, type SceneParams } from '#/core/navigation/router';
import { writeStart } from '../appointmentTimes';
import { bookingDraft } from '../booking/bookingDraft';
import { nameOf } from '../cards/PersonCard';
import { PersonHead } from '../visit/PersonHead';

/** The second step of a booking: the patient's name and a comment. */
export default function CareviaAppointmentDetailsContainer({
  doctor,
  date,
  time,
}: SceneParams['careviaAppointmentDetails']) {
  const { auth } = useSlice('carevia');
  const { values, field } = useForm(
    { patientName: auth ? nameOf(auth.user) : '', comment: '' },
    { draft: bookingDraft(doctor) },
  );
  const next = doctor.is_doctor ? 'careviaMedicalHistory' : 'consultPaymentContainer';
  return (
    <Screen
      title="Appointment Details"
      scrolls
      contentStyle={styles.content}
      footer={
        <FooterButton
          label="CONTINUE"
          disabled={!values.patientName}
          onPress={() => router.open(next, { doctor, date, time, ...values })}
        />
      }
    >
      <PersonHead person={doctor} detail={doctor.designation} />
      <Text role="heading" style={styles.heading}>
        Date & Time
      </Text>
      <Text style={styles.time}>{writeStart({ appointment_date: date, appointment_time: time })}</Text>
      <Text role="heading" style={styles.heading}>
        Customer's Info
      </Text>
      <TextField
        label="Customer's name"
        placeholder="Customer's name"
        {...field('patientName')}
        returnKeyType="done"
        style={styles.field}
      />
      <TextField label="Comment" placeholder="Comment" {...field('comment')} multiline returnKeyType="done" />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16 },
  heading: { ...CommonStyles.heeboBold, marginTop: 20, marginBottom: 6, fontSize: 15 },
  time: { fontSize: 15, lineHeight: 22 },
  field: { marginBottom: 14 },
});
