import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import { PillTabs } from '#/components/layout/PillTabs';
import type { FeedCategory } from './records';

/** Stands for all categories. */
export const ALL = 0;

interface Props {
  categories: FeedCategory[];
  selectedId: number;
  /** With `ALL` or the id of a category. */
  onSelect: (id: number) => void;
  /** Whether the list can be seen as a whole. */
  hasAll?: boolean;
}

const all = { id: ALL, name: 'All', icon: LayoutGrid };

/** Divides the feed by its categories, each with the picture that the platform has for it. */
export function FeedTabs({ categories, selectedId, onSelect, hasAll = true }: Props) {
  const tabs = [
    ...(hasAll ? [all] : []),
    ...categories.map(({ id, name, image_url }) => ({ id, name, image_url })),
  ];
  return (
    <PillTabs
      isTall
      tabs={tabs}
      selected={tabs.find(({ id }) => id === selectedId)}
      onSelect={({ id }) => onSelect(id)}
    />
  );
}
