import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { TieredLoyaltyLevel } from '../records';

/** One or two prizes share the width. More than two scroll horizontally. */
export function Prizes({ prizes }: Pick<TieredLoyaltyLevel, 'prizes'>) {
  const isFitting = prizes.length < 3;
  const tiles = prizes.map(({ name, image }, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a level may have the same prize twice
    <View key={place} style={[styles.tile, isFitting ? styles.shared : styles.own]}>
      <Picture source={image} style={StyleSheet.absoluteFill} />
      <LinearGradient colors={['#00000000', '#000000cc']} style={styles.shade} />
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
    </View>
  ));
  if (isFitting) return <View style={styles.row}>{tiles}</View>;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {tiles}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  tile: { height: 170, borderRadius: 10, overflow: 'hidden', justifyContent: 'flex-end' },
  shared: { flex: 1 },
  own: { width: 150 },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '70%' },
  name: { ...CommonStyles.heeboMedium, margin: 8, fontSize: 13, textAlign: 'center', color: Colors.WHITE },
});
