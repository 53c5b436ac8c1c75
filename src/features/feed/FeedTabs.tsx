import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import { PillTabs } from '#/components/layout/PillTabs';
import type { FeedCategory } from './records';

/** The id of the tab for all categories. */
export const ALL = 0;

interface Props {
  categories: FeedCategory[];
  selectedId: number;
  /** Gets `ALL` or the id of a category. */
  onSelect: (id: number) => void;
  /** Whether there is a tab "All". */
  hasAll?: boolean;
}

const all = { id: ALL, name: 'All', icon: LayoutGrid };

/** Tabs that filter the feed by category, each with its picture from the platform. */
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
