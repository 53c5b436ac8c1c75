import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useSlice } from '#/core/data/store';
import { formatPrice } from '#/core/formats/money';
import { useApp } from '#/core/user/appContext';
import { levelProgress } from './levelProgress';

/** The user's progress in the loyalty campaign of the business whose home screen is shown. */
export function LoyaltyCard({ onPress }: { onPress: () => void }) {
  const { account, business } = useApp();
  const { loyaltiesData, isLoyaltiesLoading } = useSlice('home');
  const color = business.color_main_hex;
  if (!loyaltiesData?.level) {
    return isLoyaltiesLoading && !loyaltiesData ? (
      <View style={styles.card}>
        <ActivityIndicator color={color} />
      </View>
    ) : null;
  }
  const { name, spent, level } = loyaltiesData;
  const progress = levelProgress(spent, level.goal);
  return (
    <Touchable aria-label={`${name}: ${progress}%`} onPress={onPress} style={styles.card}>
      <View style={styles.content}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.level}>{`LEVEL ${level.order}`}</Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {level.name}
          </Text>
          <Text
            style={styles.goal}
          >{`${account?.app_country?.currency_symbol ?? ''}${formatPrice(level.goal)}`}</Text>
        </View>
        <View role="progressbar" aria-label={level.name} aria-valuenow={progress} style={styles.track}>
          <View style={[styles.bar, { width: `${progress}%`, backgroundColor: color }]} />
        </View>
      </View>
      <View style={[styles.arrow, { backgroundColor: color }]}>
        <ArrowRight size={12} color={Colors.WHITE} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    width: '90%',
    minHeight: 86,
    marginBottom: 12,
    padding: 12,
    gap: 12,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  content: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { flex: 1, fontSize: 13 },
  level: { ...CommonStyles.heeboBold, fontSize: 11, letterSpacing: 1 },
  goal: { ...CommonStyles.heeboBold, fontSize: 13 },
  track: { height: 10, marginTop: 4, borderRadius: 5, overflow: 'hidden', backgroundColor: Colors.WHITE },
  bar: { height: 10, borderRadius: 5 },
  arrow: { width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
});
