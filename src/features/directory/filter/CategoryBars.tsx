import { StyleSheet, View } from 'react-native';
import { capitalized } from '#/components/layout/CategoryTabs';
import { PillTabs } from '#/components/layout/PillTabs';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';

interface Tab {
  id: number;
  name: string;
}

/** The ids of the chosen category and subcategory. If an id is missing, the first one is shown. */
export interface Choice {
  category?: number;
  part?: number;
}

interface Props {
  /** Null while they load: the empty bar already takes up its space. */
  categories: Tab[] | null;
  /** The subcategories. */
  parts?: Tab[];
  chosen: Choice;
  onChoose: (choice: Choice) => void;
}

/** The props of a tab bar. A tap on the selected tab does nothing. */
function barOf(nodes: Tab[], chosenId: number | undefined, onChoose: (id: number) => void) {
  const tabs = nodes.map(({ id, name }) => ({ id, name: capitalized(name) }));
  const selected = tabs.find(({ id }) => id === chosenId) ?? tabs[0];
  return { tabs, selected, onSelect: ({ id }: Tab) => id !== selected?.id && onChoose(id) };
}

/** A tab for each category and, below, for each subcategory of the selected one. */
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
