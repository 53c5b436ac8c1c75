import { StyleSheet } from 'react-native';
import { PhoneField, type PhoneFieldProps } from '#/components/fields/PhoneField';
import { Colors } from '#/components/theme';
import { CustomTextInput, type FieldProps } from './CustomTextInput';

type Props = Omit<PhoneFieldProps, 'renderField' | 'codeStyle' | 'codeColor'> & Pick<FieldProps, 'variant'>;

/** The phone number field of the sign-in and sign-up scenes. */
export function NumberField({ variant = 'step', ...field }: Props) {
  return (
    <PhoneField
      {...field}
      codeStyle={[styles.code, styles[variant]]}
      codeColor={variant === 'step' ? Colors.WHITE : undefined}
      renderField={input => <CustomTextInput {...input} variant={variant} />}
    />
  );
}

const styles = StyleSheet.create({
  code: { borderRadius: 12 },
  step: { width: 105, height: 80, backgroundColor: Colors.FILLED_TEXTINPUT },
  form: { width: 105, height: 50, borderWidth: 1, borderColor: Colors.BLACK },
});
