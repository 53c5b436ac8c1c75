import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Doughnut } from '#/components/waiting/Doughnut';
import type { ChatMilestone } from '../records';

interface Props {
  milestone: ChatMilestone;
  isOpen?: boolean;
  onPress: () => void;
  /** In place of the name, while it is changed. */
  nameField?: ReactNode;
  action: ReactNode;
}

/** A milestone, with how much of it is done. */
export function MilestoneCard({ milestone, isOpen = false, onPress, nameField, action }: Props) {
  const share = `${Math.round(milestone.tasks_completed)}% Completed`;
  const texts = (
    <View style={styles.texts}>
      {nameField ?? (
        <Text numberOfLines={1} style={styles.name}>
          {milestone.name}
        </Text>
      )}
      <Text style={styles.share}>{share}</Text>
    </View>
  );
  return (
    <View style={[styles.card, isOpen && styles.open]}>
      {nameField ? (
        <View style={styles.body}>
          <Doughnut share={milestone.tasks_completed} />
          {texts}
        </View>
      ) : (
        <Touchable
          aria-label={`${milestone.name}, ${share}`}
          aria-expanded={isOpen}
          onPress={onPress}
          style={styles.body}
        >
          <Doughnut share={milestone.tasks_completed} />
          {texts}
        </Touchable>
      )}
      {action}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 96,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 6,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  open: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  body: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 14, padding: 16 },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16, lineHeight: 23 },
  share: { fontSize: 13, color: Colors.GREY_3 },
});
