import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFrame } from '#/components/layout/useFrame';
import { Touchable } from '#/components/Touchable';
import { useLatest } from '#/core/useLatest';
import { Ball } from './Ball';

interface Props {
  /** The highest number. */
  top: number;
  chosen: number[];
  onPress: (number: number) => void;
  isPowerball?: boolean;
}

/** What stands beside the grid, on both sides. */
const MARGINS = 56;
const GAP = 8;
/** A finger needs as much. */
const SMALLEST = 44;

/** As many to a row as fit, and all of the row filled. */
function sizeIn(width: number): number {
  const columns = Math.floor((width + GAP) / (SMALLEST + GAP));
  return Math.floor((width - (columns - 1) * GAP) / columns);
}

/** All numbers that can be chosen. */
export function NumberGrid({ top, chosen, onPress, isPowerball = false }: Props) {
  const size = sizeIn(useFrame().width - MARGINS);
  const latest = useLatest(onPress);
  const press = (number: number) => latest.current(number);
  return (
    <View style={styles.grid}>
      {Array.from({ length: top }, (_, index) => index + 1).map(number => (
        <Choice
          key={number}
          number={number}
          size={size}
          isPowerball={isPowerball}
          isChosen={chosen.includes(number)}
          onPress={press}
        />
      ))}
    </View>
  );
}

interface ChoiceProps extends Required<Pick<Props, 'onPress' | 'isPowerball'>> {
  number: number;
  size: number;
  isChosen: boolean;
}

/** A tap draws its own number again, and no other. */
const Choice = memo(function Choice({ number, isChosen, onPress, ...ball }: ChoiceProps) {
  return (
    <Touchable
      role="checkbox"
      aria-label={ball.isPowerball ? `Power ball ${number}` : String(number)}
      aria-checked={isChosen}
      onPress={() => onPress(number)}
    >
      <Ball {...ball} number={number} isHollow={!isChosen} />
    </Touchable>
  );
});

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP } });
