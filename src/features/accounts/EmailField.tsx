import { CustomTextInput, type FieldProps } from './CustomTextInput';

export function EmailField(field: FieldProps) {
  return (
    <CustomTextInput
      inputMode="email"
      autoComplete="email"
      autoCapitalize="none"
      autoCorrect={false}
      {...field}
    />
  );
}
