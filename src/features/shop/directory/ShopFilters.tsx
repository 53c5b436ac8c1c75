import { useState } from 'react';
import { FilterTagsModal } from '#/components/FilterTags/searchable';
import { RadioMark } from '#/components/fields/RadioMark';
import { toggled } from '#/components/fields/useSelection';
import { ALL } from '#/components/layout/CategoryTabs';
import { ListRow } from '#/components/lists/ListRow';
import { FilterSheet } from '#/components/SearchFilterModal/FilterSheet';
import { useDispatch } from '#/core/data/store';
import { getKeywordTags } from '#/core/data/tagLists';
import { useLoad } from '#/core/data/useLoad';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import type { ShopCategory } from '../records';

export interface Chosen {
  category: number;
  tags: FilterTag[];
}

export const everything: Chosen = { category: ALL, tags: [] };

interface Props {
  categories: ShopCategory[];
  chosen: Chosen;
  /** Called with the chosen filters, or with none if the user goes back. */
  onLeave: (chosen: Chosen) => void;
}

/** The "Set Filters" page: a category and any number of keyword tags, which apply when the user confirms. */
export function ShopFilters({ categories, chosen, onLeave }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [{ category, tags }, setDraft] = useState(chosen);
  const [isPickingTags, setPickingTags] = useState(false);
  const keywords = useLoad(() => dispatch(getKeywordTags(token)));
  const setTags = (picked: FilterTag[]) => setDraft({ category, tags: picked });
  return (
    <>
      <FilterSheet
        categories={categories.map(({ id, description }) => (
          <ListRow
            key={id}
            role="radio"
            aria-checked={id === category}
            title={description}
            start={<RadioMark isOn={id === category} />}
            onPress={() => setDraft({ category: id, tags })}
          />
        ))}
        tags={tags}
        onRemoveTag={tag => setTags(toggled(tag)(tags))}
        onAddTags={() => {
          setTags([]);
          setPickingTags(true);
        }}
        onClear={() => setDraft(everything)}
        onClose={() => onLeave(everything)}
        canFilter={category !== ALL || tags.length > 0}
        onFilter={() => onLeave({ category, tags })}
      />
      <FilterTagsModal
        showModal={isPickingTags}
        handleShowModal={setPickingTags}
        items={keywords.data?.rows}
        isGetKeywordsLoading={keywords.status === 'loading'}
        onRetry={keywords.reload}
        selectedItems={tags}
        onChangeSelectedItem={setTags}
      />
    </>
  );
}
