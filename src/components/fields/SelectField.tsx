import ChevronDown from 'lucide-react-native/icons/chevron-down';
import type { Ref } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { Field } from './Field';

/** An entry of a pick list. Callers pass their own records, and get the same objects back. */
export interface PickListItem {
  id: number | string;
  name?: string | null;
  value?: string | null;
}

/** What `form.errorProps()` returns, for a field without text input. */
export interface FieldErrorProps {
  /** Why this choice can't be sent. */
  problem?: string;
  ref?: Ref<View>;
}

interface Props extends FieldErrorProps {
  /** Shown above the field. */
  label?: string;
  /** The choice as text; empty while there is none. */
  text: string;
  placeholder: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  pillStyle?: StyleProp<ViewStyle>;
}

/** Shows the current choice, and opens the list to change it. */
export function SelectField({
  label,
  text,
  placeholder,
  problem,
  ref,
  onPress,
  disabled = false,
  style,
  pillStyle,
}: Props) {
  return (
    <Field label={label} problem={problem} style={style}>
      <Touchable
        ref={ref}
        aria-label={[label, text || placeholder, problem].filter(Boolean).join(', ')}
        disabled={disabled}
        onPress={onPress}
        style={[styles.pill, pillStyle, problem !== undefined && styles.wrong, disabled && styles.disabled]}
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
    gap: 4,
    paddingLeft: 16,
    paddingRight: 12,
    borderWidth: 1.5,
    borderRadius: 22,
    borderColor: Colors.BLACK,
    backgroundColor: Colors.WHITE,
  },
  wrong: { borderColor: Colors.ERROR },
  disabled: { opacity: 0.35 },
  text: { flex: 1, fontSize: 15 },
  placeholder: { color: Colors.GREY_2 },
});
