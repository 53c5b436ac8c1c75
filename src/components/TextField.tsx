import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Field } from './Field';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';
import { CommonStyles } from './theme';

interface Props extends Omit<TextInputProps, 'style'> {
  /** Above the field. */
  label: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<TextInputRef>;
}

/** A line of text in a form. */
export function TextField({ label, style, ...input }: Props) {
  return (
    <Field label={label} style={style}>
      <TextInput aria-label={label} {...input} style={CommonStyles.textInputStyle} />
    </Field>
  );
}
