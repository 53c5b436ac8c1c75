import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconButton } from './IconButton';
import { TextInput } from './TextInput';
import { Colors, CommonStyles } from './theme';

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  placeholder?: string;
  autoFocus?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The white box that narrows a list while the user types. */
export function SearchField({ value, onChangeText, placeholder = 'Search', autoFocus, style }: Props) {
  return (
    <View style={[styles.box, style]}>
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
    height: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: Colors.WHITE,
  },
  input: {
    ...CommonStyles.heeboRegular,
    flex: 1,
    minWidth: 0,
    height: '100%',
    fontSize: 16,
    outlineWidth: 0,
  },
  clear: { marginRight: -12 },
});
