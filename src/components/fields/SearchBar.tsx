import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textOn } from '#/core/formats/colors';
import { useApp } from '#/core/user/appContext';
import { Button } from '../Button';
import { StatusIcons } from '../layout/StatusIcons';
import { SearchField, type SearchFieldProps } from './SearchField';

interface Props extends SearchFieldProps {
  /** The label of the button that ends the search. */
  closeLabel: string;
  onClose: () => void;
  /** By default the business colour. */
  color?: string;
}

/** The top of a full-screen search. It is used instead of a header with a back arrow. */
export function SearchBar({ closeLabel, onClose, color, ...field }: Props) {
  const { business } = useApp();
  const { top } = useSafeAreaInsets();
  const ground = color ?? business.color_bar_hex;
  return (
    <View style={[styles.bar, { paddingTop: top + 8, backgroundColor: ground }]}>
      <StatusIcons on={ground} />
      <View style={styles.field}>
        <SearchField {...field} />
      </View>
      <Button label={closeLabel} kind="plain" color={textOn(ground)} onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingBottom: 8, paddingLeft: 12 },
  field: { flex: 1 },
});
