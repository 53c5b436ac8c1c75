import { ScrollView, StyleSheet, View } from 'react-native';
import { useApp } from '#/core/user/appContext';
import type { Icon } from '../IconButton';
import { Picture } from '../media/Picture';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import type { NamedTab } from './TabBar';
import { useTabsInView } from './useTabsInView';

interface PillTab extends NamedTab {
  icon?: Icon;
  /** The full address of the tab's picture on the platform. */
  image_url?: string | null;
}

interface Props<Tab> {
  tabs: Tab[];
  selected?: Tab;
  onSelect: (tab: Tab) => void;
  /** Draws pictures and icons above the names. */
  isTall?: boolean;
}

/** The height of the bar, unless it `isTall`. */
export const PILL_BAR = 56;

/** A bar of tabs that scrolls sideways where they don't fit. */
export function PillTabs<Tab extends PillTab>({ tabs, selected, onSelect, isTall = false }: Props<Tab>) {
  const { color_main_hex } = useApp().business;
  const { bar, show, measure } = useTabsInView();
  const hasPictures = isTall && tabs.some(({ icon, image_url }) => icon || image_url);
  return (
    <ScrollView
      ref={bar}
      horizontal
      role="tablist"
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={[styles.bar, isTall && styles.tall]}
      contentContainerStyle={styles.tabs}
    >
      {tabs.map(tab => {
        const { name, id = name, icon: Drawing, image_url } = tab;
        const isSelected = tab === selected;
        const color = isSelected ? Colors.WHITE : Colors.BLACK;
        return (
          <Touchable
            key={id}
            role="tab"
            aria-label={name}
            aria-selected={isSelected}
            onPress={() => {
              onSelect(tab);
              show(id);
            }}
            onLayout={measure(id, isSelected)}
            style={styles.touch}
          >
            {hasPictures && (
              <View style={[styles.picture, { backgroundColor: color_main_hex }]}>
                {Drawing ? (
                  <Drawing size={20} color={Colors.WHITE} />
                ) : (
                  <Picture source={image_url} fit="contain" style={styles.image} />
                )}
              </View>
            )}
            <View
              style={[
                styles.pill,
                { borderColor: color_main_hex },
                isSelected && { backgroundColor: color_main_hex },
                isTall && styles.low,
              ]}
            >
              <Text numberOfLines={1} style={[styles.name, { color }]}>
                {name}
              </Text>
              {Drawing && !isTall && <Drawing size={18} color={color} />}
            </View>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0 },
  tall: { paddingVertical: 4, backgroundColor: Colors.WHITE },
  tabs: { paddingHorizontal: 12, paddingVertical: 4 },
  touch: { minHeight: PILL_BAR - 8, justifyContent: 'center', paddingHorizontal: 4 },
  pill: {
    height: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    backgroundColor: Colors.WHITE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  // Icons and the platform's pictures are white, so they need a coloured background.
  picture: { alignSelf: 'center', marginBottom: 4, padding: 6, borderRadius: 16 },
  // Turns off the grey placeholder of `Picture`, which would hide the coloured background.
  image: { width: 20, height: 20, backgroundColor: 'transparent' },
  low: { height: 30, justifyContent: 'center' },
  name: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
