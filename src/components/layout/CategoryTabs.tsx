import { View } from 'react-native';
import { textOf } from '#/core/platform/read';
import { Colors } from '../theme';
import { PILL_BAR, PillTabs } from './PillTabs';

/** The id of the tab "All". */
export const ALL = 0;

interface Props {
  /** Undefined while they load: the bar keeps its height then, so that the content below doesn't move. */
  categories?: { id: number; name: string }[];
  selectedId: number;
  onSelect: (id: number) => void;
  background?: string;
}

export const capitalized = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

/** Tabs to filter a list by category; hidden if there are none. Categories without a name get no tab. */
export function CategoryTabs({ categories, selectedId, onSelect, background = Colors.WHITE }: Props) {
  if (!categories) return <View style={{ height: PILL_BAR, backgroundColor: background }} />;
  const named = categories.flatMap(({ id, name }) => {
    const text = textOf(name).trim();
    return text ? { id, name: capitalized(text) } : [];
  });
  if (!named.length) return null;
  const tabs = [{ id: ALL, name: 'All' }, ...named];
  return (
    <View style={{ backgroundColor: background }}>
      <PillTabs
        tabs={tabs}
        selected={tabs.find(({ id }) => id === selectedId) ?? tabs[0]}
        onSelect={({ id }) => onSelect(id)}
      />
    </View>
  );
}
