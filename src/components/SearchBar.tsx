import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/appContext';
import { Text } from './Text';
import { Colors, CommonStyles } from './theme';

interface Props {
  /** Names the button that ends the search. */
  closeLabel: string;
  onClose: () => void;
  /** By default the business colour. */
  color?: string;
  /** The search field. */
  children: ReactNode;
}

/** The top of a full-screen search, in place of a header with a back arrow. */
export function SearchBar({ closeLabel, onClose, color, children }: Props) {
  const { business } = useApp();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top + 8, backgroundColor: color ?? business.color_main_hex }]}>
      <View style={styles.field}>{children}</View>
      <Pressable role="button" aria-label={closeLabel} onPress={onClose} style={styles.close}>
        <Text style={[styles.label, color === undefined && styles.light]}>{closeLabel}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingBottom: 8, paddingLeft: 12 },
  field: { flex: 1 },
  close: { height: 44, justifyContent: 'center', paddingHorizontal: 14 },
  label: { ...CommonStyles.heeboMedium, fontSize: 15 },
  light: { color: Colors.WHITE },
});
