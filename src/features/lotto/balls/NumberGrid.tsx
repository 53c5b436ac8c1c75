import { StyleSheet, View } from 'react-native';
import { useFrame } from '#/components/layout/useFrame';
import { Touchable } from '#/components/Touchable';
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
  return (
    <View style={styles.grid}>
      {Array.from({ length: top }, (_, index) => index + 1).map(number => {
        const isChosen = chosen.includes(number);
        return (
          <Touchable
            key={number}
            role="checkbox"
            aria-label={isPowerball ? `Power ball ${number}` : String(number)}
            aria-checked={isChosen}
            onPress={() => onPress(number)}
          >
            <Ball number={number} size={size} isPowerball={isPowerball} isHollow={!isChosen} />
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP } });
