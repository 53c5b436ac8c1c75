import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import SquareMinus from 'lucide-react-native/icons/square-minus';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { FilterTag } from '#/core/platform/records';
import { toggled, useSelection } from '../fields/useSelection';
import { IconButton } from '../IconButton';
import { useFrame } from '../layout/useFrame';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { type FeedCategory, getChildren, includesEntry, toggleCategory } from './categoryTree';
import { FilterSheet } from './FilterSheet';

export type { FeedCategory };

interface FilterProps {
  categoryList: FeedCategory[];
  /** The `id` of the entry of `categoryList` to show. */
  selectedMarketplaceType: number | string;
  selectedCategory: FeedCategory[];
  setSelectedCategory: (categories: FeedCategory[]) => void;
  selectedKeywordTags: FilterTag[];
  onChangeSelectedItem: (tags: FilterTag[]) => void;
  handleKeywordTagsModal: (open: boolean) => void;
  setKeywords: (keywords: FilterTag[]) => void;
  setCurrentPage: (page: number) => void;
  handleGetFilterResult: () => void;
  setshowSearchFilterModal: (open: boolean) => void;
}

interface Props extends FilterProps {
  showSearchFilterModal?: boolean;
}

/** Filters a marketplace by categories and keyword tags. */
export function SearchFilterModal({ showSearchFilterModal = true, ...filters }: Props) {
  return showSearchFilterModal && <Filters {...filters} />;
}

function Filters({
  categoryList,
  selectedMarketplaceType,
  selectedCategory,
  setSelectedCategory,
  selectedKeywordTags,
  onChangeSelectedItem,
  handleKeywordTagsModal,
  setKeywords,
  setCurrentPage,
  handleGetFilterResult,
  setshowSearchFilterModal,
}: FilterProps) {
  const top = categoryList.find(({ id }) => String(id) === String(selectedMarketplaceType));
  const changeCategories = useSelection(selectedCategory, setSelectedCategory);
  const changeTags = useSelection(selectedKeywordTags, onChangeSelectedItem);

  // biome-ignore lint/correctness/useExhaustiveDependencies: clears the categories once, each time the modal opens
  useEffect(() => setSelectedCategory([]), []);

  const clear = () => {
    setSelectedCategory([]);
    onChangeSelectedItem([]);
  };
  const filter = () => {
    setCurrentPage(1);
    handleGetFilterResult();
    setshowSearchFilterModal(false);
  };
  return (
    <FilterSheet
      categories={
        top && (
          <CategoryTree
            top={top}
            selected={selectedCategory}
            onToggle={entry => changeCategories(selected => toggleCategory(top, entry, selected))}
          />
        )
      }
      tags={selectedKeywordTags}
      onRemoveTag={tag => changeTags(toggled(tag))}
      onAddTags={() => {
        handleKeywordTagsModal(true);
        setKeywords([]);
      }}
      onClear={clear}
      onClose={() => {
        clear();
        setshowSearchFilterModal(false);
      }}
      canFilter={selectedCategory.length + selectedKeywordTags.length > 0}
      onFilter={filter}
    />
  );
}

interface TreeProps {
  top: FeedCategory;
  selected: FeedCategory[];
  onToggle: (entry: FeedCategory) => void;
}

function CategoryTree({ top, selected, onToggle }: TreeProps) {
  const { height } = useFrame();
  const [isOpen, setOpen] = useState(true);
  const [openChild, setOpenChild] = useState<number | null>(null);

  const list = (entries: FeedCategory[], level: number) => (
    <ScrollView nestedScrollEnabled style={{ maxHeight: height * 0.25 }}>
      {entries.map(entry => (
        <View key={entry.id}>
          <CategoryRow
            entry={entry}
            level={level}
            state={includesEntry(selected, entry)}
            isOpen={entry.id === openChild}
            onPress={() => onToggle(entry)}
            onOpen={isNowOpen => setOpenChild(isNowOpen ? entry.id : null)}
          />
          {entry.id === openChild && list(getChildren(entry), level + 1)}
        </View>
      ))}
    </ScrollView>
  );
  const isTicked = includesEntry(selected, top);
  return (
    <>
      <CategoryRow
        entry={top}
        level={0}
        state={isTicked && getChildren(top).length > 0 ? 'mixed' : isTicked}
        isOpen={isOpen}
        onPress={() => {
          onToggle(top);
          setOpen(true);
        }}
        onOpen={setOpen}
      />
      {isOpen && list(getChildren(top), 1)}
    </>
  );
}

/** The deepest level that shows. The platform may have more levels, which are ticked with their parent. */
const DEEPEST = 2;

interface RowProps {
  entry: FeedCategory;
  level: number;
  state: boolean | 'mixed';
  isOpen: boolean;
  onPress: () => void;
  onOpen: (isOpen: boolean) => void;
}

function CategoryRow({ entry, level, state, isOpen, onPress, onOpen }: RowProps) {
  const Mark = state === 'mixed' ? SquareMinus : state ? SquareCheck : Square;
  return (
    <View style={[styles.row, { paddingLeft: 12 + 20 * level }]}>
      <Touchable role="checkbox" aria-checked={state} onPress={onPress} style={styles.choice}>
        <Mark size={22} color={state ? Colors.PRIMARY_COLOR : Colors.GREY_2} />
        <Text style={styles.name}>{entry.name}</Text>
      </Touchable>
      {level < DEEPEST && getChildren(entry).length > 0 && (
        <IconButton
          icon={isOpen ? ChevronUp : ChevronDown}
          label={`${isOpen ? 'Close' : 'Open'} ${entry.name}`}
          onPress={() => onOpen(!isOpen)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  choice: {
    flex: 1,
    minHeight: 44,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  name: { flex: 1, fontSize: 15 },
});
