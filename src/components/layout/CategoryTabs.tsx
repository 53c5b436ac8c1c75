import { View } from 'react-native';
import { textOf } from '#/core/read';
import { Colors } from '../theme';
import { PILL_BAR, PillTabs } from './PillTabs';

/** Stands for all of them. */
export const ALL = 0;

interface Props {
  /** While they are awaited their room is kept: nothing below moves under the user's finger. */
  categories?: { id: number; name: string }[];
  selectedId: number;
  onSelect: (id: number) => void;
  background?: string;
}

export const capitalized = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

/** Narrows a list, where there is anything to choose from. What has no name can't be chosen: it stands among all. */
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
