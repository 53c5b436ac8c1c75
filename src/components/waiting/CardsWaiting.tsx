import { StyleSheet, View } from 'react-native';
import { Shimmer } from './Shimmer';

/** Stand in a list of tall cards until the first page has come. */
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
