import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import type { Person } from '../records';

interface Props {
  person: Person;
  /** Above the name. */
  heading?: string;
  /** Below the name. */
  detail?: string;
  /** Before the picture. */
  start?: ReactNode;
  /** Across the top. */
  badge?: string;
  /** The colour of the right edge. */
  edge?: string;
  onPress: () => void;
}

export const nameOf = ({ first_name, last_name }: Person): string => `${first_name} ${last_name}`.trim();

/** A pressable card with a person's picture and name. */
export function PersonCard({ person, heading, detail, start, badge, edge, onPress }: Props) {
  return (
    <Touchable onPress={onPress} style={styles.card}>
      {badge ? <Text style={styles.badge}>{badge}</Text> : null}
      <View style={styles.row}>
        {start}
        <Picture source={person.photo} subject="profile" round={52} />
        <View style={styles.texts}>
          {heading ? <Text style={styles.detail}>{heading}</Text> : null}
          <Text style={styles.name}>{nameOf(person)}</Text>
          {detail ? <Text style={styles.detail}>{detail}</Text> : null}
        </View>
      </View>
      {edge ? <View style={[styles.edge, { backgroundColor: edge }]} /> : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    marginVertical: 6,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  badge: {
    ...CommonStyles.heeboBold,
    paddingVertical: 2,
    fontSize: 12,
    textAlign: 'center',
    color: Colors.WHITE,
    backgroundColor: Colors.ERROR,
  },
  edge: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 6 },
  row: { minHeight: 76, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboMedium, fontSize: 15, lineHeight: 21 },
  detail: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
});
