import type { StyleProp, ViewStyle } from 'react-native';
import { CommonStyles } from '../theme';
import { Field } from './Field';
import { TextInput, type TextInputProps } from './TextInput';

interface Props extends Omit<TextInputProps, 'style'> {
  /** Above the field. */
  label: string;
  /** Why the entry can't be sent. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
}

/** A line of text in a form. */
export function TextField({ label, problem, style, ...input }: Props) {
  return (
    <Field label={label} problem={problem} style={style}>
      <TextInput {...input} style={CommonStyles.textInputStyle} />
    </Field>
  );
}
