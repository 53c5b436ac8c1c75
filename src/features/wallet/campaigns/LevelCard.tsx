import CircleCheck from 'lucide-react-native/icons/circle-check';
import Lock from 'lucide-react-native/icons/lock';
import { StyleSheet, View } from 'react-native';
import { FoldedText } from '#/components/FoldedText';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { colorOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { TieredLoyalty, TieredLoyaltyLevel } from '../records';
import { Money } from './Money';
import { Prizes } from './Prizes';
import { ProgressBar } from './ProgressBar';
import { percentOf, stateOf } from './progress';

interface Props {
  level: TieredLoyaltyLevel;
  /** The position of the level in the campaign, counted from 1. */
  place: number;
  campaign: TieredLoyalty;
  onReadMore: () => void;
}

/** A level of a campaign, with the user's progress and the prizes. */
export function LevelCard({ level, place, campaign, onReadMore }: Props) {
  const { isLocked, hasProgress } = stateOf(level, campaign);
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        {isLocked && <Lock size={16} color={Colors.GREY_2} />}
        <Text style={styles.title}>{`LEVEL${place}`}</Text>
      </View>
      <Text role="heading" style={styles.name}>
        {level.name}
      </Text>
      {hasProgress ? (
        <Progress level={level} />
      ) : (
        <Text style={styles.hint}>Level unlocks when the previous level is completed.</Text>
      )}
      {Boolean(level.description) && (
        <FoldedText text={level.description ?? ''} lines={2} onMore={onReadMore} />
      )}
      <Text style={styles.prizes}>{`${level.prizes.length} PRIZES`}</Text>
      <Text style={styles.hint}>Complete this level to qualify for the following prizes!</Text>
      <Prizes prizes={level.prizes} />
    </View>
  );
}

function Progress({ level }: { level: TieredLoyaltyLevel }) {
  const { business } = useApp();
  return (
    <>
      <ProgressBar
        label={level.name}
        percent={percentOf(level)}
        color={colorOf(level.color) ?? business.color_main_hex}
      />
      {level.completed ? (
        <View style={styles.line}>
          <Text style={styles.completed}>Level Completed!</Text>
          <CircleCheck size={18} color={Colors.BLACK} />
        </View>
      ) : (
        <View style={[styles.line, styles.amounts]}>
          <Money amount={level.spent} />
          <Money amount={level.goal} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    marginTop: 16,
    padding: 16,
    gap: 6,
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  amounts: { justifyContent: 'space-between' },
  title: { ...CommonStyles.heeboBold, fontSize: 12, letterSpacing: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 18 },
  completed: CommonStyles.heeboMedium,
  prizes: { ...CommonStyles.heeboBold, marginTop: 8, fontSize: 14 },
  hint: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
});
