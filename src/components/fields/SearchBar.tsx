import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/appContext';
import { Button } from '../Button';
import { Colors } from '../theme';
import { SearchField, type SearchFieldProps } from './SearchField';

interface Props extends SearchFieldProps {
  /** Names the button that ends the search. */
  closeLabel: string;
  onClose: () => void;
  /** A light one; by default it is the business colour. */
  color?: string;
}

/** The top of a full-screen search, in place of a header with a back arrow. */
export function SearchBar({ closeLabel, onClose, color, ...field }: Props) {
  const { business } = useApp();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top + 8, backgroundColor: color ?? business.color_main_hex }]}>
      <View style={styles.field}>
        <SearchField {...field} />
      </View>
      <Button label={closeLabel} kind="plain" color={color ? Colors.BLACK : Colors.WHITE} onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingBottom: 8, paddingLeft: 12 },
  field: { flex: 1 },
});
