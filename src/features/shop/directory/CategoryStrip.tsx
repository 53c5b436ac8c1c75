import { ScrollView, StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { ShopCategory } from '../records';

interface Props {
  /** Null while they are loading: the strip keeps its height, so that the content below doesn't jump. */
  categories: ShopCategory[] | null;
  selectedId: number;
  onSelect: (id: number) => void;
}

const placeholder = 'placeholder/icon/icon_placeholder_xhdpi';

/** A row of categories with their icons. */
export function CategoryStrip({ categories, selectedId, onSelect }: Props) {
  const { color_main_hex } = useApp().business;
  if (!categories) return <View style={styles.place} />;
  if (!categories.length) return null;
  return (
    <ScrollView
      horizontal
      role="tablist"
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.categories}
    >
      {categories.map(({ id, description, image_url }) => {
        const isSelected = id === selectedId;
        const color = isSelected && { backgroundColor: color_main_hex };
        return (
          <Touchable
            key={id}
            role="tab"
            aria-label={description}
            aria-selected={isSelected}
            onPress={() => onSelect(id)}
            style={styles.category}
          >
            <View style={[styles.circle, color]}>
              <View style={styles.ground}>
                <Picture source={image_url || placeholder} fit="contain" style={styles.icon} />
              </View>
            </View>
            <Text numberOfLines={2} style={[styles.name, color, isSelected && styles.selected]}>
              {description}
            </Text>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  place: { height: 84, backgroundColor: Colors.WHITE },
  strip: { flexGrow: 0, backgroundColor: Colors.WHITE },
  categories: { paddingHorizontal: 8, paddingVertical: 8 },
  category: { width: 80, alignItems: 'center', gap: 4 },
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.GREY_1,
  },
  // The platform's icons are dark. So they need a white background if the business colour is dark, too.
  ground: { padding: 7, borderRadius: 20, backgroundColor: Colors.WHITE },
  icon: { width: 26, height: 26, backgroundColor: 'transparent' },
  name: {
    ...CommonStyles.heeboMedium,
    paddingHorizontal: 6,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
  },
  selected: { color: Colors.WHITE },
});
