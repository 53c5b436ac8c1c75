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
  /** Replaces the name while the user edits it. The rest of the card can still be pressed. */
  nameField?: ReactNode;
  action: ReactNode;
}

/** A milestone and how much of it is done. */
export function MilestoneCard({ milestone, isOpen = false, onPress, nameField, action }: Props) {
  const share = `${Math.round(milestone.tasks_completed)}% Completed`;
  return (
    <View style={[styles.card, isOpen && styles.open]}>
      <Touchable
        aria-label={`${milestone.name}, ${share}`}
        aria-expanded={isOpen}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.body}>
        <View style={styles.drawn}>
          <Doughnut share={milestone.tasks_completed} />
        </View>
        <View style={styles.texts}>
          {nameField ?? (
            <View style={styles.drawn}>
              <Text numberOfLines={1} style={styles.name}>
                {milestone.name}
              </Text>
            </View>
          )}
          <View style={styles.drawn}>
            <Text style={styles.share}>{share}</Text>
          </View>
        </View>
      </View>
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
  body: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 16,
    pointerEvents: 'box-none',
  },
  drawn: { pointerEvents: 'none' },
  texts: { flex: 1, gap: 2, pointerEvents: 'box-none' },
  name: { ...CommonStyles.heeboMedium, fontSize: 16, lineHeight: 23 },
  share: { fontSize: 13, color: Colors.GREY_3 },
});
