import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { inWords } from '../balls/inWords';
import { LineBalls } from '../balls/LineBalls';
import type { LottoLine } from '../records';

interface Props {
  /** Counted from 1. */
  number: number;
  line: LottoLine;
  onOpen: (number: number) => void;
}

/** A line of the ticket: its numbers, or a button to choose them. `memo` renders only changed lines. */
export const Game = memo(function Game({ number, line, onOpen }: Props) {
  const open = () => onOpen(number);
  const badge = (
    <View style={styles.badge}>
      <Text style={styles.game}>GAME</Text>
      <Text style={styles.number}>{number}</Text>
    </View>
  );
  if (line.balls.length)
    return (
      <Touchable aria-label={`Game ${number}: ${inWords(line)}`} onPress={open} style={styles.row}>
        {badge}
        <LineBalls line={line} style={styles.balls} />
      </Touchable>
    );
  return (
    <View style={styles.row}>
      {badge}
      <View style={[styles.balls, styles.places]}>
        {[1, 2, 3].map(place => (
          <View key={place} style={styles.place} />
        ))}
      </View>
      <Button
        label="SELECT NUMBERS"
        aria-label={`Select numbers for game ${number}`}
        kind="outline"
        small
        icon={ArrowRight}
        onPress={open}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  game: { ...CommonStyles.heeboBold, fontSize: 9, lineHeight: 11 },
  number: { ...CommonStyles.heeboBold, fontSize: 17, lineHeight: 20 },
  balls: { flex: 1 },
  // Circles that don't fit wrap to a second row, which is hidden, so that none of them is cut.
  places: { height: 20, flexDirection: 'row', flexWrap: 'wrap', gap: 3, overflow: 'hidden' },
  place: { width: 20, height: 20, borderRadius: 10, borderWidth: 1.5, borderColor: Colors.GROUND },
});
