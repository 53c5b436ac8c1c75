import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CommonStyles } from '../theme';
import { Field } from './Field';
import { TextInput, type TextInputProps } from './TextInput';

interface Props extends Omit<TextInputProps, 'style'> {
  /** Shown above the field. */
  label: string;
  /** Why the entry can't be sent. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
}

/** A text field with its label. A read-only multiline text grows to show all of its lines. */
export function TextField({ label, problem, style, ...input }: Props) {
  const lines = input.readOnly ? styles.whole : styles.lines;
  return (
    <Field label={label} problem={problem} style={style}>
      <TextInput {...input} style={[CommonStyles.textInputStyle, input.multiline && lines]} />
    </Field>
  );
}

const styles = StyleSheet.create({
  lines: { height: 111, paddingVertical: 10, lineHeight: 22, textAlignVertical: 'top' },
  whole: {
    height: 'auto',
    minHeight: 44,
    paddingVertical: 9,
    lineHeight: 22,
    ...({ fieldSizing: 'content' } as object),
  },
});
