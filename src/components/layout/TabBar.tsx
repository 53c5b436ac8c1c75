import { ScrollView, StyleSheet, View } from 'react-native';
import { useApp } from '#/core/appContext';
import { textOn } from '#/core/colors';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { CommonStyles } from '../theme';
import { useTabsInView } from './useTabsInView';

export interface NamedTab {
  /** By default the name tells the tabs apart. */
  id?: string | number;
  name: string;
}

interface Props<Tab> {
  tabs: readonly Tab[];
  selected?: Tab;
  onSelect: (tab: Tab) => void;
  /** Divides one of the parts above it. */
  isSecond?: boolean;
  /** For any number of parts: they keep the room that they need. */
  scrolls?: boolean;
}

/** The few parts of a scene, side by side below its title. */
export function TabBar<Tab extends NamedTab>({
  tabs,
  selected,
  onSelect,
  isSecond = false,
  scrolls = false,
}: Props<Tab>) {
  const { color_bar_hex: ground } = useApp().business;
  const color = textOn(ground);
  const { bar, show, measure } = useTabsInView();
  const row = (
    <View role="tablist" style={[styles.bar, scrolls && styles.wide, { backgroundColor: ground }]}>
      {tabs.map(tab => {
        const isSelected = tab === selected;
        const key = tab.id ?? tab.name;
        return (
          <Touchable
            key={key}
            role="tab"
            aria-label={tab.name}
            aria-selected={isSelected}
            onPress={() => {
              onSelect(tab);
              show(key);
            }}
            onLayout={measure(key, isSelected)}
            style={styles.touch}
          >
            <View
              style={
                isSecond
                  ? [styles.second, isSelected && { borderBottomColor: color }]
                  : [styles.tab, isSelected && { backgroundColor: color }]
              }
            >
              <Text
                numberOfLines={1}
                style={[styles.name, { color: isSelected && !isSecond ? ground : color }]}
              >
                {tab.name}
              </Text>
            </View>
          </Touchable>
        );
      })}
    </View>
  );
  if (!scrolls) return row;
  return (
    <ScrollView
      ref={bar}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={[styles.scroll, { backgroundColor: ground }]}
      contentContainerStyle={styles.row}
    >
      {row}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 0 },
  row: { minWidth: '100%' },
  wide: { flexGrow: 1 },
  // As high without any tabs yet.
  bar: { minHeight: 48, flexDirection: 'row', gap: 4, paddingHorizontal: 8, paddingBottom: 4 },
  // Four long names fit into a small phone: each has the room that it needs, and its share of the rest.
  touch: { flexGrow: 1, flexShrink: 1, minWidth: 0, minHeight: 44, justifyContent: 'center' },
  tab: { height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  second: {
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  name: { ...CommonStyles.heeboMedium, fontSize: 15 },
});
