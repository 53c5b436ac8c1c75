import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { Button } from '../Button';
import { ModalScreen } from '../dialogs/ModalScreen';
import { tagLabel } from '../FilterTags/TagPicker';
import { FooterButton } from '../layout/FooterButton';
import { useFrame } from '../layout/useFrame';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';

interface Props {
  /** The rows of the categories to choose from. */
  categories: ReactNode;
  tags: FilterTag[];
  onRemoveTag: (tag: FilterTag) => void;
  onAddTags: () => void;
  onClear: () => void;
  /** Called by every way back: the header's arrow, the phone's back button, Escape. */
  onClose: () => void;
  /** At least one category or tag is chosen. */
  canFilter: boolean;
  onFilter: () => void;
}

/** The "Set Filters" page: categories, keyword tags and the button that runs the filtered search. */
export function FilterSheet({
  categories,
  tags,
  onRemoveTag,
  onAddTags,
  onClear,
  onClose,
  canFilter,
  onFilter,
}: Props) {
  const { business } = useApp();
  const { height } = useFrame();
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Set Filters"
      action={<Button label="CLEAR FILTER" kind="outline" small onPress={onClear} style={styles.clear} />}
      background={Colors.APP_BACKGROUND_LIGHT}
      scrolls
      contentStyle={styles.content}
      footer={<FooterButton label="FILTER RESULTS" disabled={!canFilter} onPress={onFilter} />}
    >
      <Text role="heading" style={styles.heading}>
        Categories
      </Text>
      <ScrollView nestedScrollEnabled style={[styles.categories, { maxHeight: height * 0.53 }]}>
        {categories}
      </ScrollView>
      <Text role="heading" style={styles.heading}>
        Tags
      </Text>
      <Button label="ADD KEYWORD TAGS" kind="outline" color={business.color_main_hex} onPress={onAddTags} />
      {tags.length > 0 && (
        <View>
          <Text style={styles.label}>SELECTED TAGS</Text>
          <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
            {tags.map(tag => (
              <Button
                key={tag.id}
                label={tagLabel(tag)}
                kind="primary"
                icon={X}
                small
                onPress={() => onRemoveTag(tag)}
              />
            ))}
          </ScrollView>
        </View>
      )}
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  clear: { marginRight: 8 },
  content: { padding: 16, gap: 12 },
  heading: { ...CommonStyles.heeboBold, fontSize: 17 },
  categories: { flexGrow: 0, backgroundColor: Colors.WHITE, borderRadius: 10 },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.GREY_3, marginBottom: 8 },
  tags: { gap: 8 },
});
