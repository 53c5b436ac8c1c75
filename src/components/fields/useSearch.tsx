import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBack } from '#/core/navigation/back';
import { useApp } from '#/core/user/appContext';
import { IconButton } from '../IconButton';
import { SearchField } from './SearchField';

/**
 * A search for a scene: `button` opens it from the header, `field` goes below the header. While the search is open,
 * "back" only closes it (from a tab, "back" would leave the application). Closing clears the text.
 */
export function useSearch(placeholder = 'Search...') {
  const { color_bar_hex } = useApp().business;
  /** Null while the search is closed. */
  const [text, setText] = useState<string | null>(null);
  const close = () => setText(null);
  useBack(close, text !== null);
  return {
    search: text ?? '',
    /** Clears the text, but leaves the search open. */
    clear: () => setText(text === null ? null : ''),
    close,
    button: (
      <IconButton
        icon={Search}
        label={text === null ? 'Search' : 'End the search'}
        onPress={() => setText(text === null ? '' : null)}
      />
    ),
    field: text !== null && (
      <View style={[styles.bar, { backgroundColor: color_bar_hex }]}>
        <SearchField value={text} onChangeText={setText} placeholder={placeholder} autoFocus />
      </View>
    ),
  };
}

const styles = StyleSheet.create({ bar: { paddingHorizontal: 12, paddingBottom: 8 } });
