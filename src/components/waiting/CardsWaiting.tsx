import { StyleSheet, View } from 'react-native';
import { Shimmer } from './Shimmer';

/** The placeholder of a list with tall cards while its first page loads. */
export const CardsWaiting = () => (
  <View role="progressbar" aria-label="Loading" style={styles.waiting}>
    {[1, 2, 3].map(nth => (
      <Shimmer key={nth} style={styles.block} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  waiting: { alignSelf: 'stretch' },
  block: { height: 260, marginVertical: 10 },
});
