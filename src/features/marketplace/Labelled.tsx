import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useCountdown } from '#/core/formats/countdown';
import { clockText } from './listing';

interface Props {
  label: string;
  text: string;
}

/** A price, a time or a count with its label above, in white. */
export function Labelled({ label, text }: Props) {
  return (
    <View style={styles.column}>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

/** Counts down to `end`. A component of its own, so that only this text rerenders each second. */
export function Countdown({ label, end }: { label: string; end: number }) {
  const left = useCountdown(end);
  return <Labelled label={label} text={clockText(left)} />;
}

const styles = StyleSheet.create({
  column: { flexShrink: 1, minWidth: 0 },
  label: { fontSize: 11, lineHeight: 15, color: Colors.WHITE },
  text: { ...CommonStyles.heeboBold, fontSize: 14, lineHeight: 20, color: Colors.WHITE },
});
