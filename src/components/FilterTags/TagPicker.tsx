import type { ComponentProps } from 'react';
import type { FilterTag, KeywordTag } from '#/core/platform/records';
import { storage } from '#/core/storage/storage';
import { appFunctions } from '#/core/user/app';
import { PickerList } from '../fields/PickerList';
import { toggled, useSelection } from '../fields/useSelection';

export interface TagPickerProps<Tag> {
  items?: Tag[];
  selectedItems: Tag[];
  showModal: boolean;
  handleShowModal: (open: boolean) => void;
  onChangeSelectedItem: (tags: Tag[]) => void;
  /** The tags are towns. The picked ones are stored, and other scenes filter by them too. */
  isLocationItem?: boolean;
  /** Called by "TRY AGAIN", which shows while there are no tags. */
  onRetry?: () => void;
}

/** Some keyword suggestions have their label in `tag_value`. */
export const tagLabel = ({ name, tag_value = '' }: KeywordTag) => name ?? tag_value;

export const tagNames = (tags: FilterTag[]) => tags.map(tagLabel).join(', ');

/** Stores the towns on the device, and in the app's state for other scenes. */
function rememberTowns(towns: FilterTag[]) {
  storage.write('selectedLocation', towns);
  appFunctions.updateSelectedLocation(towns);
}

type Look = Pick<
  ComponentProps<typeof PickerList>,
  'title' | 'marker' | 'closeLabel' | 'barColor' | 'autoFocus' | 'onSearch' | 'isLoading'
>;

/** Picks any number of tags or towns. Both `FilterTagsModal`s are this picker with a different look. */
export function TagPicker<Tag extends FilterTag>({
  items,
  selectedItems,
  showModal,
  handleShowModal,
  onChangeSelectedItem,
  isLocationItem = false,
  title = isLocationItem ? 'Location tags' : 'Keyword tags',
  ...look
}: TagPickerProps<Tag> & Look) {
  const change = useSelection(selectedItems, tags => {
    onChangeSelectedItem(tags);
    if (isLocationItem) rememberTowns(tags);
  });
  return (
    <PickerList
      visible={showModal}
      title={title}
      items={items}
      labelOf={tagLabel}
      picked={selectedItems.map(({ id }) => id)}
      onPick={tag => change(toggled(tag))}
      onClose={() => handleShowModal(false)}
      {...look}
    />
  );
}
