import Search from 'lucide-react-native/icons/search';
import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/appContext';
import { IconButton } from '../IconButton';
import { Colors } from '../theme';
import { SearchField } from './SearchField';

interface Props {
  /** What is searched for; null while nobody searches. */
  search: string | null;
  onSearch: (search: string | null) => void;
}

/** On a header's right: opens and closes the line to search in. */
export function SearchButton({ search, onSearch }: Props) {
  return (
    <IconButton
      icon={Search}
      label={search === null ? 'Search' : 'End the search'}
      color={Colors.WHITE}
      onPress={() => onSearch(search === null ? '' : null)}
    />
  );
}

/** Below the header, in its colour, while the user searches. */
export function SearchLine({
  search,
  onSearch,
  placeholder = 'Search...',
}: Props & { placeholder?: string }) {
  const { color_main_hex } = useApp().business;
  if (search === null) return null;
  return (
    <View style={[styles.line, { backgroundColor: color_main_hex }]}>
      <SearchField value={search} onChangeText={onSearch} placeholder={placeholder} autoFocus />
    </View>
  );
}

const styles = StyleSheet.create({ line: { paddingHorizontal: 12, paddingBottom: 8 } });
