import Clock from 'lucide-react-native/icons/clock';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { FittedText } from '#/components/FittedText';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useCountdown } from '#/core/formats/countdown';
import { router } from '#/core/navigation/router';
import type { Lottery } from '../records';
import { endOf } from './endOf';

/** A lottery with the remaining time and the button to play. */
export function LottoCard({ lotto }: { lotto: Lottery }) {
  const { lottery_name, logo, currency, estimate, gameplay_endtime } = lotto;
  return (
    <View role="listitem" aria-label={lottery_name} style={styles.cell}>
      <View style={styles.card}>
        <Picture source={logo} subject="listing" round={LOGO} style={styles.logo} />
        <FittedText text={`${currency} ${estimate}`} style={styles.estimate} />
        <Text style={styles.name}>{lottery_name}</Text>
        <Countdown
          end={endOf(gameplay_endtime)}
          name={lottery_name}
          onPlay={() => router.open('playLotto', { lotto })}
        />
      </View>
    </View>
  );
}

interface CountdownProps {
  end: number | null;
  name: string;
  onPlay: () => void;
}

function Countdown({ end, name, onPlay }: CountdownProps) {
  const { days, hours, minutes, seconds, isOver } = useCountdown(end ?? 0);
  return (
    <>
      <View style={styles.time}>
        <Clock size={12} color={Colors.GREY_3} />
        <Text style={styles.left}>{`${days}Days ${hours}h ${minutes}m ${seconds}s`}</Text>
      </View>
      <Button
        label="PLAY NOW!"
        aria-label={`Play ${name}`}
        kind="accent"
        disabled={end !== null && isOver}
        onPress={onPlay}
        style={styles.play}
      />
    </>
  );
}

const LOGO = 56;

const styles = StyleSheet.create({
  cell: { flex: 1, padding: 6, paddingTop: LOGO / 2 + 6 },
  card: {
    ...CommonStyles.iosShadow,
    flex: 1,
    alignItems: 'center',
    gap: 6,
    padding: 8,
    paddingTop: LOGO / 2 + 8,
    borderRadius: 14,
    backgroundColor: Colors.WHITE,
  },
  logo: { position: 'absolute', top: -LOGO / 2 },
  estimate: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center' },
  name: { minHeight: 36, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  time: { flexDirection: 'row', alignItems: 'center', gap: 3, marginTop: 'auto' },
  left: { fontSize: 11, fontVariant: ['tabular-nums'], color: Colors.GREY_3 },
  play: { alignSelf: 'stretch', paddingHorizontal: 4 },
});
