import { appFunctions } from '#/core/app';
import type { FilterTag, KeywordTag } from '#/core/records';
import { storage } from '#/core/storage';
import { toggled, useSelection } from '../useSelection';

export interface TagPickerProps<Tag> {
  items?: Tag[];
  selectedItems: Tag[];
  showModal: boolean;
  handleShowModal: (open: boolean) => void;
  onChangeSelectedItem: (tags: Tag[]) => void;
  /** The entries are towns: what is picked is remembered. */
  isLocationItem?: boolean;
}

/** Keyword suggestions carry their label in `tag_value` at times. */
export const tagLabel = ({ name, tag_value = '' }: KeywordTag) => name ?? tag_value;

export const tagNames = (tags: FilterTag[]) => tags.map(tagLabel).join(', ');

/** On the device and for every screen. */
function rememberTowns(towns: FilterTag[]) {
  storage.write('selectedLocation', towns);
  appFunctions.updateSelectedLocation(towns);
}

export function useTagToggle<Tag extends FilterTag>({
  selectedItems,
  onChangeSelectedItem,
  isLocationItem = false,
}: TagPickerProps<Tag>): (tag: Tag) => void {
  const change = useSelection(selectedItems, tags => {
    onChangeSelectedItem(tags);
    if (isLocationItem) rememberTowns(tags);
  });
  return tag => change(toggled(tag));
}
