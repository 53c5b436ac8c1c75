import { StyleSheet, View } from 'react-native';
import { PillTabs } from '#/components/layout/PillTabs';
import { LIST_GROUND } from './CoverCard';
import type { Category } from './records';

/** Stands for all of them. */
export const ALL = 0;

interface Props {
  categories: Category[];
  selectedId: number;
  onSelect: (id: number) => void;
}

const capitalized = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

/** Narrows a list, where there is anything to choose from. */
export function CategoryTabs({ categories, selectedId, onSelect }: Props) {
  if (!categories.length) return null;
  const tabs = [
    { id: ALL, name: 'All' },
    ...categories.map(({ id, name }) => ({ id, name: capitalized(name) })),
  ];
  return (
    <View style={styles.ground}>
      <PillTabs
        tabs={tabs}
        selected={tabs.find(({ id }) => id === selectedId) ?? tabs[0]}
        onSelect={({ id }) => onSelect(id)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ ground: { backgroundColor: LIST_GROUND } });
