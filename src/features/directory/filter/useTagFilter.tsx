import { useState } from 'react';
import { FilterTags, FilterTagsModal } from '#/components/FilterTags/fullScreen';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { useDispatch } from '#/core/data/store';
import { getKeywordTags } from '#/core/data/tagLists';
import { useLoad } from '#/core/data/useLoad';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { getLocationTags } from '../slices/listing';
import { type Chosen, fits, type Traits } from './rules';

const nothing: Chosen = { tags: [], towns: [] };

/**
 * Filters a list by keyword tags and towns. `narrow` needs all rows each time, so that a removed tag brings
 * rows back. `bar` belongs below the list, and `pickers` are dialogs that the scene has to render. The
 * chosen towns also filter the feed and the shops, unless `isOnlyHere` is set.
 */
export function useTagFilter({ isOnlyHere = false } = {}) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const [chosen, choose] = useState(nothing);
  const [open, setOpen] = useState<keyof Chosen | null>(null);
  const keywords = useLoad(() => dispatch(getKeywordTags(token)));
  const places = useLoad(() => dispatch(getLocationTags(token)));
  const isTyping = useKeyboardShown();

  const lists = { tags: keywords, towns: places };
  const list = open && lists[open];
  return {
    chosen,
    narrow: <Row,>(rows: Row[], traitsOf: (row: Row) => Traits): Row[] =>
      rows.filter(row => fits(traitsOf(row), chosen)),
    clear: () => choose(nothing),
    bar: !isTyping && (
      <FilterTags
        business={business}
        selectedKeywordTags={chosen.tags}
        selectedLocationTags={chosen.towns}
        handleKeywordTagsModal={() => setOpen('tags')}
        handleLocationTagsModal={() => setOpen('towns')}
      />
    ),
    pickers: open && list && (
      <FilterTagsModal<FilterTag>
        key={open}
        title={open === 'towns' ? 'Location tags' : 'Keyword tags'}
        showModal
        handleShowModal={() => setOpen(null)}
        items={list.data?.rows}
        isLoading={list.status === 'loading'}
        onRetry={list.reload}
        selectedItems={chosen[open]}
        isLocationItem={open === 'towns' && !isOnlyHere}
        onChangeSelectedItem={picked => choose({ ...chosen, [open]: picked })}
      />
    ),
  };
}
