import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useCountdown } from '#/core/formats/countdown';
import { useApp } from '#/core/user/appContext';
import { EXPIRED, partText } from './timeLeft';

/** Counts down to the end of a campaign, which is a timestamp in milliseconds. */
export function Countdown({ end }: { end: number }) {
  const { days, hours, minutes, isOver } = useCountdown(end);
  return (
    <View style={styles.panel}>
      <Text role="heading" style={styles.heading}>
        TIME LEFT
      </Text>
      {isOver ? (
        <Text style={styles.expired}>{EXPIRED}</Text>
      ) : (
        <View style={styles.boxes}>
          <Part label="Days" value={days} />
          <Part label="Hours" value={hours} />
          <Part label="Minutes" value={minutes} />
        </View>
      )}
    </View>
  );
}

function Part({ label, value }: { label: string; value: number }) {
  const { color_main_hex } = useApp().business;
  return (
    <View style={styles.box}>
      <Text style={[styles.value, { color: color_main_hex }]}>{partText(value)}</Text>
      <Text>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: 10, padding: 16, backgroundColor: Colors.GREY_1 },
  heading: { ...CommonStyles.heeboBold, fontSize: 14, letterSpacing: 1 },
  expired: { ...CommonStyles.heeboBold, fontSize: 24, color: Colors.ERROR },
  boxes: { alignSelf: 'stretch', flexDirection: 'row', gap: 10 },
  box: { flex: 1, alignItems: 'center', padding: 10, borderRadius: 10, backgroundColor: Colors.WHITE },
  value: { ...CommonStyles.heeboBold, fontSize: 30, lineHeight: 38 },
});
