import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { IconButton } from '../IconButton';
import { SearchField } from './SearchField';

/**
 * A search that a scene's header opens: `button` stands in it and `field` below. "Back" ends it first: from a tab that
 * would leave the application. Closed, it forgets its text.
 */
export function useSearch(placeholder = 'Search...') {
  const { color_bar_hex } = useApp().business;
  /** Null while it isn't open. */
  const [text, setText] = useState<string | null>(null);
  const close = () => setText(null);
  useBack(close, text !== null);
  return {
    search: text ?? '',
    /** Empties an open search. */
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
