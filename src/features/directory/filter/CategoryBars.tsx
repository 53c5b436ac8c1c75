import { StyleSheet, View } from 'react-native';
import { capitalized } from '#/components/layout/CategoryTabs';
import { PillTabs } from '#/components/layout/PillTabs';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';

interface Tab {
  id: number;
  name: string;
}

/** What shows, by ids: without a choice the first category, and its first part. */
export interface Choice {
  category?: number;
  part?: number;
}

interface Props {
  /** Null while they are on their way: they have their place already. */
  categories: Tab[] | null;
  /** What the category is divided into. */
  parts?: Tab[];
  chosen: Choice;
  onChoose: (choice: Choice) => void;
}

/** A tab that shows already isn't chosen again. */
function barOf(nodes: Tab[], chosenId: number | undefined, onChoose: (id: number) => void) {
  const tabs = nodes.map(({ id, name }) => ({ id, name: capitalized(name) }));
  const selected = tabs.find(({ id }) => id === chosenId) ?? tabs[0];
  return { tabs, selected, onSelect: ({ id }: Tab) => id !== selected?.id && onChoose(id) };
}

/** The categories of a directory, and the parts of the one that shows. */
export function CategoryBars({ categories, parts = [], chosen, onChoose }: Props) {
  const chooseCategory = (category: number) => onChoose({ category });
  const choosePart = (part: number) => onChoose({ ...chosen, part });
  return (
    <>
      {categories?.length !== 0 && (
        <TabBar scrolls {...barOf(categories ?? [], chosen.category, chooseCategory)} />
      )}
      {parts.length > 0 && (
        <View style={styles.parts}>
          <PillTabs {...barOf(parts, chosen.part, choosePart)} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ parts: { backgroundColor: Colors.WHITE } });
