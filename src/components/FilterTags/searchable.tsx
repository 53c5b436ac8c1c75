import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import type { FilterTag } from '#/core/platform/records';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { TagPicker, type TagPickerProps, tagNames } from './TagPicker';

interface FilterTagsProps {
  selectedLocationTags: FilterTag[];
  handleLocationTagsModal: (open: boolean) => void;
}

/** Shows the chosen towns and opens their picker. Only the component gallery uses it. */
export const FilterTags = memo(function FilterTags({
  selectedLocationTags,
  handleLocationTagsModal,
}: FilterTagsProps) {
  return (
    <Touchable onPress={() => handleLocationTagsModal(true)} style={styles.bar}>
      <Text numberOfLines={1} style={styles.towns}>
        {tagNames(selectedLocationTags) || 'LOCATION'}
      </Text>
      <ChevronDown size={18} color={Colors.PRIMARY_COLOR} />
    </Touchable>
  );
});

interface FilterTagsModalProps<Tag> extends TagPickerProps<Tag> {
  /** Calls `getKeywords` for suggestions while the user types. */
  searchKeywords?: boolean;
  getKeywords?: (text: string) => void;
  isGetKeywordsLoading?: boolean;
  /** The background of the search field and "DONE"; by default the business colour. */
  barColor?: string;
}

const SHORTEST_KEYWORD = 3;

/** Picks tags or towns until the user presses "DONE". */
export function FilterTagsModal<Tag extends FilterTag>({
  searchKeywords = false,
  getKeywords,
  isGetKeywordsLoading,
  ...picker
}: FilterTagsModalProps<Tag>) {
  return (
    <TagPicker
      {...picker}
      marker="box"
      closeLabel="DONE"
      autoFocus={searchKeywords}
      onSearch={text => searchKeywords && text.length >= SHORTEST_KEYWORD && getKeywords?.(text)}
      isLoading={isGetKeywordsLoading}
    />
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 16,
    backgroundColor: Colors.APP_BACKGROUND_LIGHT,
  },
  towns: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, color: Colors.PRIMARY_COLOR },
});
