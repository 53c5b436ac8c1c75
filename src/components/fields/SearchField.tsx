import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '../IconButton';
import { Colors } from '../theme';
import { TextInput } from './TextInput';

export interface SearchFieldProps {
  value: string;
  onChangeText: (text: string) => void;
  placeholder?: string;
  autoFocus?: boolean;
}

/** The search box that filters a list while the user types. */
export function SearchField({ value, onChangeText, placeholder = 'Search', autoFocus }: SearchFieldProps) {
  return (
    <View style={styles.box}>
      <Search size={18} color={Colors.GREY_2} />
      <TextInput
        aria-label={placeholder}
        placeholder={placeholder}
        value={value}
        onChangeText={onChangeText}
        autoFocus={autoFocus}
        autoCorrect={false}
        inputMode="search"
        enterKeyHint="search"
        style={styles.input}
      />
      {value !== '' && (
        <IconButton
          icon={X}
          label="Clear"
          size={18}
          color={Colors.GREY_2}
          onPress={() => onChangeText('')}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: Colors.PRIMARY_COLOR_DARK,
    backgroundColor: Colors.WHITE,
  },
  input: { flex: 1, minWidth: 0, height: '100%', fontSize: 16 },
  clear: { marginRight: -12 },
});
