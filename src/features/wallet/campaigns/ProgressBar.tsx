import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { textOn } from '#/core/formats/colors';

const PILL = 48;
const OUTWARDS = 5;

/** Places the pill at the end of the filled part or, if that is shorter than the pill, at the start. */
function pillPlace(percent: number): ViewStyle {
  if (percent > 14) return { right: `${100 - percent}%`, marginRight: percent >= 98 ? -OUTWARDS : 0 };
  return { left: percent < 5 ? -OUTWARDS : percent <= 10 ? OUTWARDS : 0 };
}

/** A progress bar with the percentage in a pill. */
export function ProgressBar({ label, percent, color }: { label: string; percent: number; color: string }) {
  const whole = Math.round(percent);
  return (
    <View role="progressbar" aria-label={label} aria-valuenow={whole} style={styles.track}>
      <View style={[styles.bar, { width: `${percent}%`, backgroundColor: color }]} />
      <View style={[styles.pill, pillPlace(percent), { backgroundColor: color }]}>
        <Text style={[styles.percent, { color: textOn(color) }]}>{`${whole}%`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 12, marginVertical: 12, borderRadius: 6, backgroundColor: Colors.GREY_1 },
  bar: { height: 12, borderRadius: 6 },
  pill: {
    position: 'absolute',
    top: -8,
    width: PILL,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  percent: { ...CommonStyles.heeboBold, fontSize: 13 },
});
