import { useState } from 'react';
import { FilterTagsModal } from '#/components/FilterTags/searchable';
import { SearchFilterModal } from '#/components/SearchFilterModal';
import { useDispatch } from '#/core/data/store';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import type { FeedCategory } from '#/features/feed';
import type { ListingFilter } from '../filter';
import { getKeywords } from '../requests/listings';
import { PICKER_COLOR } from './pickerColor';

interface Props {
  tree: FeedCategory[];
  type: number;
  onFilter: (chosen: Pick<ListingFilter, 'categories' | 'tags'>) => void;
  onClose: () => void;
}

/** The "Set Filters" dialog: categories and keyword tags, which apply to the list when the user confirms. */
export function ListingFilters({ tree, type, onFilter, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [categories, setCategories] = useState<FeedCategory[]>([]);
  const [tags, setTags] = useState<FilterTag[]>([]);
  const [isPicking, setPicking] = useState(false);
  const [keywords, setKeywords] = useState<FilterTag[]>([]);
  const [isSearching, setSearching] = useState(false);

  const searchKeywords = async (text: string) => {
    setSearching(true);
    const outcome = await dispatch(getKeywords(text, token));
    // A newer search is already running.
    if (outcome.kind === 'stale') return;
    setSearching(false);
    if (outcome.kind === 'ok') setKeywords(outcome.data);
  };

  return (
    <>
      <SearchFilterModal
        categoryList={tree}
        selectedMarketplaceType={type}
        selectedCategory={categories}
        setSelectedCategory={setCategories}
        selectedKeywordTags={tags}
        onChangeSelectedItem={setTags}
        handleKeywordTagsModal={setPicking}
        setKeywords={setKeywords}
        setCurrentPage={() => {}}
        handleGetFilterResult={() => onFilter({ categories, tags })}
        setshowSearchFilterModal={onClose}
      />
      <FilterTagsModal
        searchKeywords
        barColor={PICKER_COLOR}
        showModal={isPicking}
        handleShowModal={setPicking}
        items={keywords}
        getKeywords={searchKeywords}
        isGetKeywordsLoading={isSearching}
        selectedItems={tags}
        onChangeSelectedItem={setTags}
      />
    </>
  );
}
