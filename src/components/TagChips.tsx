import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { CommonStyles } from './theme';

/** The tags of a business, in one row that scrolls sideways. */
export function TagChips({ tags }: { tags: { id: number; tag_name: string }[] }) {
  if (!tags.length) return null;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
      {tags.map(
        ({ id, tag_name }) =>
          Boolean(tag_name) && (
            <View key={id} style={styles.chip}>
              <Text style={styles.name}>{tag_name}</Text>
            </View>
          ),
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  tags: { gap: 6 },
  chip: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10, backgroundColor: '#FFE95A' },
  name: { ...CommonStyles.heeboBold, fontSize: 12, lineHeight: 17 },
});
