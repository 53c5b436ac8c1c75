import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';

interface Props<Tab> {
  tabs: Tab[];
  selected?: Tab;
  onSelect: (tab: Tab) => void;
}

/** A bar of tabs that scrolls sideways where they don't fit. */
export function PillTabs<Tab extends { name: string; icon?: Icon }>({
  tabs,
  selected,
  onSelect,
}: Props<Tab>) {
  const bar = useRef<ScrollView>(null);
  return (
    <ScrollView
      ref={bar}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.tabs}
    >
      {tabs.map(tab => {
        const { name, icon: Picture } = tab;
        const isSelected = tab === selected;
        const color = isSelected ? Colors.WHITE : Colors.BLACK;
        return (
          <Touchable
            key={name}
            role="tab"
            aria-label={name}
            aria-selected={isSelected}
            onPress={() => onSelect(tab)}
            // The tab that the bar starts with may stand beyond its edge.
            onLayout={({ nativeEvent: { layout } }) =>
              isSelected && bar.current?.scrollTo({ x: layout.x - layout.width, animated: false })
            }
            style={styles.touch}
          >
            <View style={[styles.pill, isSelected && styles.selected]}>
              <Text style={[styles.name, { color }]}>{name}</Text>
              {Picture && <Picture size={18} color={color} />}
            </View>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0 },
  tabs: { paddingHorizontal: 16, paddingVertical: 4 },
  touch: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 4 },
  pill: {
    height: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.PRIMARY_COLOR,
    backgroundColor: Colors.WHITE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  selected: { backgroundColor: Colors.PRIMARY_COLOR },
  name: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
