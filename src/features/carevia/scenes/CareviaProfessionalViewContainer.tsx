import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { router, type SceneParams } from '#/core/navigation/router';
import { writeSlot } from '../appointmentTimes';
import type { Slot } from '../records';
import { getTimeslots } from '../requests/consultants';
import { DayStrip } from '../slots/DayStrip';
import { PersonHead } from '../visit/PersonHead';

/** The first step of a booking: a consultant, a day and one of its free slots. */
export default function CareviaProfessionalViewContainer({ doctor }: SceneParams['careviaProfessionalView']) {
  const dispatch = useDispatch();
  const [slot, setSlot] = useState<Slot | null>(null);
  const facts = [
    ['Professional Fee', doctor.formattedPrice],
    ['Workspace', doctor.hospital || '-'],
    ['About', doctor.about || '-'],
  ] as const;
  return (
    <Screen
      title="Consultant's Info"
      scrolls
      contentStyle={styles.content}
      footer={
        <FooterButton
          label="BOOK NOW"
          disabled={!slot}
          onPress={() => slot && router.open('careviaAppointmentDetails', { doctor, ...slot })}
        />
      }
    >
      <PersonHead person={doctor} detail={doctor.designation} />
      {facts.map(([title, text]) => (
        <Text key={title} style={styles.text}>
          <Text style={styles.title}>{`${title}\n`}</Text>
          {text}
        </Text>
      ))}
      <DayStrip
        load={date => dispatch(getTimeslots(doctor.doctor_user_id, date))}
        chosen={slot}
        onChoose={setSlot}
        labelOf={writeSlot}
        empty="No timeslot available"
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16 },
  title: { ...CommonStyles.heeboBold },
  text: { marginTop: 12, fontSize: 15, lineHeight: 22 },
});
