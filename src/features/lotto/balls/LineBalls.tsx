import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PlayedNumbers } from '../records';
import { Ball } from './Ball';
import { inWords } from './inWords';

interface Props {
  line: PlayedNumbers;
  style?: StyleProp<ViewStyle>;
}

const SIZE = 30;

/** The numbers of a line; screen readers read them as one sentence. */
export const LineBalls = ({ line, style }: Props) => (
  <View role="img" aria-label={inWords(line)} style={[styles.line, style]}>
    {line.balls.map(number => (
      <Ball key={number} number={number} size={SIZE} />
    ))}
    {line.powerballs.map(number => (
      <Ball key={`power ${number}`} number={number} size={SIZE} isPowerball />
    ))}
  </View>
);

const styles = StyleSheet.create({ line: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
