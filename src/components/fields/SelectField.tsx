import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { Field } from './Field';

/** An entry of a pick list. The caller's own records pass through as they are. */
export interface PickListItem {
  id: number | string;
  name?: string | null;
  value?: string | null;
}

interface Props {
  /** Above the field. */
  label?: string;
  /** The choice as text; empty while there is none. */
  text: string;
  placeholder: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  pillStyle?: StyleProp<ViewStyle>;
}

/** Shows a choice and opens the list that it is made from. */
export function SelectField({ label, text, placeholder, onPress, style, pillStyle }: Props) {
  return (
    <Field label={label} style={style}>
      <Touchable
        aria-label={[label, text || placeholder].filter(Boolean).join(', ')}
        onPress={onPress}
        style={[styles.pill, pillStyle]}
      >
        <Text numberOfLines={1} style={[styles.text, !text && styles.placeholder]}>
          {text || placeholder}
        </Text>
        <ChevronDown size={20} color={Colors.BLACK} />
      </Touchable>
    </Field>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderWidth: 1.5,
    borderRadius: 22,
    borderColor: Colors.BLACK,
    backgroundColor: Colors.WHITE,
  },
  text: { flex: 1, fontSize: 15 },
  placeholder: { color: Colors.GREY_2 },
});
