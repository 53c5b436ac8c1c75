import { ScrollView, StyleSheet, View } from 'react-native';
import { textOn } from '#/core/formats/colors';
import { useApp } from '#/core/user/appContext';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { CommonStyles } from '../theme';
import { useTabsInView } from './useTabsInView';

export interface NamedTab {
  /** Identifies the tab; by default the name does. */
  id?: string | number;
  name: string;
}

interface Props<Tab> {
  tabs: readonly Tab[];
  selected?: Tab;
  onSelect: (tab: Tab) => void;
  /** For a second bar below the first, which divides the selected tab further. */
  isSecond?: boolean;
  /** For any number of tabs: they keep their full width, and the bar scrolls sideways. */
  scrolls?: boolean;
}

/** The tabs of a scene, below its title. */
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
  // Keeps the bar's height while there are no tabs yet.
  bar: { minHeight: 48, flexDirection: 'row', gap: 4, paddingHorizontal: 8, paddingBottom: 4 },
  // Each tab is as wide as its name plus a share of the rest. So four long names fit on a small phone.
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
