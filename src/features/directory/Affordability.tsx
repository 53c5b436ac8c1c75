import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';

const HIGHEST = 5;

/** The price level of a business, from 0 to 5 dark dollar signs. */
export function Affordability({ level }: { level: number }) {
  const dark = Math.min(Math.max(Math.round(level), 0), HIGHEST);
  return (
    <View role="img" aria-label={`Affordability ${dark} of ${HIGHEST}`} style={styles.pill}>
      <Text style={styles.caption}>AFFORDABILITY</Text>
      <Text style={styles.marks}>
        {'$ '.repeat(dark)}
        <Text style={styles.pale}>{'$ '.repeat(HIGHEST - dark)}</Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    paddingLeft: 14,
    paddingRight: 6,
    paddingVertical: 2,
    borderTopLeftRadius: 20,
    borderBottomLeftRadius: 20,
    backgroundColor: '#ffffffcc',
  },
  caption: { ...CommonStyles.heeboBold, fontSize: 8, lineHeight: 11 },
  marks: { fontSize: 19, lineHeight: 24 },
  pale: { fontSize: 19, color: '#B3B3B3' },
});
