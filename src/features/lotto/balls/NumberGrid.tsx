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

/** The left and the right margin of the grid together. */
const MARGINS = 56;
const GAP = 8;
/** The minimum size of a touch target. */
const SMALLEST = 44;

/** The size at which as many balls as possible fill a row exactly. */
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

/** `memo`, so that a tap renders only the number that was tapped. */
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
