import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { useNow } from '#/device/useNow';
import { timesOf } from '../appointmentTimes';
import type { Appointment, AppointmentTime, ChangeRequest, Doctor, Role } from '../records';
import { PersonCard } from './PersonCard';

const PENDING = '#535353';
const DONE = '#00cc00';

/** The date and time in the device's time zone. */
function When({ time }: { time: AppointmentTime }) {
  const { color_main_hex } = useApp().business;
  const { start } = timesOf(time);
  return (
    <View style={styles.when}>
      <Text style={styles.day}>{start.format('DD')}</Text>
      <Text style={styles.month}>{start.format('MMM')}</Text>
      <Text style={[styles.time, { backgroundColor: color_main_hex }]}>{start.format('HH:mm')}</Text>
    </View>
  );
}

/** An appointment as a card: patients see the consultant on it, consultants the patient. */
export function AppointmentCard({ item, type }: { item: Appointment; type: Role }) {
  const isPatient = type === 'patient';
  const { isOngoing } = timesOf(item, useNow());
  return (
    <PersonCard
      person={isPatient ? item.doctor.user : item.patient.user}
      heading={`Appt #${item.appointment_number}`}
      detail={isPatient ? item.doctor.designation : ''}
      start={<When time={item} />}
      badge={isOngoing ? 'Ongoing...' : ''}
      edge={item.status === 'pending' ? PENDING : DONE}
      onPress={() => router.open('careviaAppointmentView', { appointment: item, userType: type })}
    />
  );
}

export const ProfessionalCard = ({ item }: { item: Doctor }) => (
  <PersonCard
    person={item}
    detail={item.designation}
    onPress={() => router.open('careviaProfessionalView', { doctor: item })}
  />
);

export const ChangeRequestCard = ({ item }: { item: ChangeRequest }) => (
  <PersonCard
    person={item}
    heading={`Appt #${item.appointment_number}`}
    start={<When time={item} />}
    onPress={() => router.open('careviaChangeRequestView', { changeRequest: item })}
  />
);

const styles = StyleSheet.create({
  when: { width: 52, alignItems: 'center' },
  day: { ...CommonStyles.heeboBold, fontSize: 18, lineHeight: 22 },
  month: { fontSize: 12, lineHeight: 16 },
  time: {
    ...CommonStyles.heeboMedium,
    alignSelf: 'stretch',
    marginTop: 4,
    paddingVertical: 2,
    borderRadius: 4,
    fontSize: 13,
    textAlign: 'center',
    color: Colors.WHITE,
  },
});
