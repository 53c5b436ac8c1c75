import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useApp } from '#/core/appContext';
import type { FilterTag } from '#/core/records';
import { Button } from '../Button';
import { tagLabel } from '../FilterTags/tags';
import { ModalScreen } from '../ModalScreen';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

interface Props {
  /** The rows of the categories to choose from. */
  categories: ReactNode;
  tags: FilterTag[];
  onRemoveTag: (tag: FilterTag) => void;
  onAddTags: () => void;
  onClear: () => void;
  /** "Back" in all its forms. */
  onClose: () => void;
  /** Absent while there is nothing to filter by. */
  onFilter?: () => void;
}

/** The "Set Filters" page: categories, keyword tags and the button that runs the filtered search. */
export function FilterSheet({ categories, tags, onRemoveTag, onAddTags, onClear, onClose, onFilter }: Props) {
  const { business } = useApp();
  const { height } = useWindowDimensions();
  const mainColor = business.color_main_hex;
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Set Filters"
      action={<Button label="CLEAR FILTER" kind="outline" style={styles.clear} onPress={onClear} />}
      background={GROUND}
    >
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <Text role="heading" style={styles.heading}>
          Categories
        </Text>
        <ScrollView nestedScrollEnabled style={[styles.categories, { maxHeight: height * 0.53 }]}>
          {categories}
        </ScrollView>
        <Text role="heading" style={styles.heading}>
          Tags
        </Text>
        <Button
          label="ADD KEYWORD TAGS"
          kind="outline"
          style={{ borderColor: mainColor }}
          onPress={onAddTags}
        />
        {tags.length > 0 && (
          <View>
            <Text style={styles.label}>SELECTED TAGS</Text>
            <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
              {tags.map(tag => (
                <Button
                  key={tag.id}
                  label={tagLabel(tag)}
                  style={{ backgroundColor: mainColor }}
                  onPress={() => onRemoveTag(tag)}
                />
              ))}
            </ScrollView>
          </View>
        )}
      </ScrollView>
      <Pressable
        role="button"
        disabled={!onFilter}
        onPress={onFilter}
        style={[styles.footer, { backgroundColor: onFilter ? mainColor : Colors.GROUND }]}
      >
        <Text style={[styles.filter, !onFilter && styles.off]}>FILTER RESULTS</Text>
      </Pressable>
    </ModalScreen>
  );
}

const GROUND = '#FAFAFA';

const styles = StyleSheet.create({
  clear: { minHeight: 30, paddingHorizontal: 10 },
  body: { flex: 1 },
  content: { padding: 16, gap: 12 },
  heading: { ...CommonStyles.heeboBold, fontSize: 17 },
  categories: { flexGrow: 0, backgroundColor: Colors.WHITE, borderRadius: 10 },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.GREY_2, marginBottom: 8 },
  tags: { gap: 8 },
  footer: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  filter: { ...CommonStyles.dimboRegular, fontSize: 26, color: Colors.WHITE },
  off: { color: Colors.GREY_2 },
});
