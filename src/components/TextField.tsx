import type { Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from './Text';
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
    <View style={[styles.field, style]}>
      <Text style={styles.label}>{label}</Text>
      <TextInput aria-label={label} {...input} style={styles.input} />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...CommonStyles.heeboBold, fontSize: 12 },
  input: { ...CommonStyles.textInputStyle, height: 44, fontSize: 16 },
});
