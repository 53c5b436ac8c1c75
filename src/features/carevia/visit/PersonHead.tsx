import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { nameOf } from '../cards/PersonCard';
import type { Person } from '../records';

interface Props {
  person: Person;
  detail?: string;
  /** Beside the name. */
  action?: ReactNode;
}

/** The other participant of an existing or planned appointment. */
export const PersonHead = ({ person, detail, action }: Props) => (
  <View style={styles.row}>
    <Picture source={person.photo} subject="profile" round={64} />
    <View style={styles.texts}>
      <Text role="heading" style={styles.name}>
        {nameOf(person)}
      </Text>
      {detail ? <Text style={styles.detail}>{detail}</Text> : null}
    </View>
    {action}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 18, lineHeight: 25 },
  detail: { fontSize: 14, lineHeight: 20, color: Colors.GREY_3 },
});
