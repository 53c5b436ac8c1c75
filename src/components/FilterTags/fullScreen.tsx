import Signpost from 'lucide-react-native/icons/signpost';
import Tag from 'lucide-react-native/icons/tag';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { BusinessTheme, FilterTag } from '#/core/platform/records';
import type { Icon } from '../IconButton';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { TagPicker, type TagPickerProps, tagNames } from './TagPicker';

interface FilterTagsProps {
  business: BusinessTheme;
  selectedKeywordTags: FilterTag[];
  selectedLocationTags: FilterTag[];
  handleKeywordTagsModal: (open: boolean) => void;
  handleLocationTagsModal: (open: boolean) => void;
}

/** The bar below a list or map: shows the chosen keyword tags and towns, and opens their pickers. */
export const FilterTags = memo(function FilterTags({
  business,
  selectedKeywordTags,
  selectedLocationTags,
  handleKeywordTagsModal,
  handleLocationTagsModal,
}: FilterTagsProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.bar,
        { height: BAR + bottom, paddingBottom: bottom, backgroundColor: business.color_main_hex },
      ]}
    >
      <Pill
        icon={Tag}
        text={tagNames(selectedKeywordTags) || 'Keyword tags'}
        onPress={() => handleKeywordTagsModal(true)}
      />
      <View style={styles.separator} />
      <Pill
        icon={Signpost}
        text={tagNames(selectedLocationTags) || 'Location tags'}
        onPress={() => handleLocationTagsModal(true)}
      />
    </View>
  );
});

function Pill({ icon: Picture, text, onPress }: { icon: Icon; text: string; onPress: () => void }) {
  return (
    <Touchable hitSlop={{ top: 12, bottom: 12 }} onPress={onPress} style={styles.pill}>
      <Picture size={16} color={Colors.BLACK} />
      <Text numberOfLines={1} style={styles.names}>
        {text}
      </Text>
    </Touchable>
  );
}

/** Picks tags or towns until the user presses the back arrow. */
export function FilterTagsModal<Tag extends FilterTag>(
  picker: TagPickerProps<Tag> & { isLoading?: boolean; title?: string },
) {
  return <TagPicker {...picker} marker="tick" />;
}

const BAR = 50;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 6,
  },
  separator: { width: 1, height: 26, backgroundColor: Colors.WHITE },
  pill: {
    width: '46%',
    height: 26,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: Colors.WHITE,
  },
  names: { flex: 1, fontSize: 12, color: Colors.GREY_2 },
});
