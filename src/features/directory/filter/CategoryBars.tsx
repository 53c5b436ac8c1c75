import { StyleSheet, View } from 'react-native';
import { capitalized } from '#/components/layout/CategoryTabs';
import { PillTabs } from '#/components/layout/PillTabs';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';

interface Tab {
  id: number;
  name: string;
}

interface Props {
  /** Null while they are on their way: they have their place already. */
  categories: Tab[] | null;
  /** The first one without a choice. */
  categoryId?: number;
  onCategory: (id: number) => void;
  /** What the category is divided into. */
  parts?: Tab[];
  partId?: number;
  onPart?: (id: number) => void;
}

/** A tab that shows already isn't chosen again. */
function barOf(nodes: Tab[], chosenId: number | undefined, onChoose?: (id: number) => void) {
  const tabs = nodes.map(({ id, name }) => ({ id, name: capitalized(name) }));
  const selected = tabs.find(({ id }) => id === chosenId) ?? tabs[0];
  return { tabs, selected, onSelect: ({ id }: Tab) => id !== selected?.id && onChoose?.(id) };
}

/** The categories of a directory, and the parts of the one that shows. */
export function CategoryBars({ categories, categoryId, onCategory, parts = [], partId, onPart }: Props) {
  return (
    <>
      {categories?.length !== 0 && <TabBar scrolls {...barOf(categories ?? [], categoryId, onCategory)} />}
      {parts.length > 0 && (
        <View style={styles.parts}>
          <PillTabs {...barOf(parts, partId, onPart)} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ parts: { backgroundColor: Colors.WHITE } });
