import X from 'lucide-react-native/icons/x';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { tagLabel } from '#/components/FilterTags/TagPicker';
import { Colors } from '#/components/theme';
import { chosenNames, type ListingFilter } from '../filter';

interface Props {
  filter: ListingFilter;
  onChange: (filter: ListingFilter) => void;
}

/** The active category and tag filters, each with a button to remove it. */
export function ChosenFilters({ filter, onChange }: Props) {
  const { categories, tags } = filter;
  if (!categories.length && !tags.length) return null;
  const chip = (key: string | number, label: string, rest: Partial<ListingFilter>) => (
    <Button
      key={key}
      label={label}
      aria-label={`Remove ${label}`}
      kind="outline"
      icon={X}
      small
      onPress={() => onChange({ ...filter, ...rest })}
    />
  );
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {categories.length > 0 && chip('categories', chosenNames(categories), { categories: [] })}
      {tags.map(tag => chip(tag.id, tagLabel(tag), { tags: tags.filter(({ id }) => id !== tag.id) }))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, backgroundColor: Colors.GROUND },
  chips: { gap: 8, paddingHorizontal: 12, paddingVertical: 6 },
});
