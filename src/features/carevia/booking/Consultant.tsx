import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { nameOf } from '../cards/PersonCard';
import type { Doctor } from '../records';

/** Who is about to be booked. */
export const Consultant = ({ doctor }: { doctor: Doctor }) => (
  <View style={styles.row}>
    <Picture source={doctor.photo} subject="profile" round={72} />
    <View style={styles.texts}>
      <Text role="heading" style={styles.name}>
        {nameOf(doctor)}
      </Text>
      <Text style={styles.designation}>{doctor.designation}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 18, lineHeight: 24 },
  designation: { fontSize: 14, lineHeight: 20, color: Colors.GREY_3 },
});
