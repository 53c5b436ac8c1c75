import type { Ref } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, CommonStyles } from '../theme';
import { Field } from './Field';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';

interface Props extends Omit<TextInputProps, 'style'> {
  /** Above the field. */
  label: string;
  /** Why the entry can't be sent. */
  problem?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<TextInputRef>;
}

/** A line of text in a form. */
export function TextField({ label, problem, style, ...input }: Props) {
  return (
    <Field label={label} problem={problem} style={style}>
      <TextInput
        aria-label={label}
        aria-invalid={Boolean(problem)}
        {...input}
        style={[CommonStyles.textInputStyle, problem !== undefined && styles.wrong]}
      />
    </Field>
  );
}

const styles = StyleSheet.create({ wrong: { borderColor: Colors.ERROR } });
