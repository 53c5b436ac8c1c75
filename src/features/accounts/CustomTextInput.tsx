import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Field, useInputDescription } from '#/components/fields/Field';
import { TextInput, type TextInputProps } from '#/components/fields/TextInput';
import { Colors } from '#/components/theme';

export interface FieldProps extends TextInputProps {
  /** "step" is large, for coloured backgrounds; "form" is smaller, for white ones. */
  variant?: 'step' | 'form';
  /** Marks the entry as refused, without a message. */
  error?: boolean;
  /** The validation message to show. */
  problem?: string;
  /** A button or icon at the end of the field. */
  action?: ReactNode;
  textStyle?: StyleProp<TextStyle>;
}

/** The text field of the sign-in and sign-up scenes. */
export function CustomTextInput({
  variant = 'step',
  problem,
  error,
  action,
  style,
  textStyle,
  onFocus,
  onBlur,
  ...input
}: FieldProps) {
  const [isFocused, setFocused] = useState(false);
  const around = useInputDescription();
  const isWrong = error || problem !== undefined || around['aria-invalid'];
  const isLight = variant === 'step' && !isWrong;
  return (
    <Field problem={problem}>
      <View
        style={[
          styles.box,
          styles[variant],
          isFocused && styles[`${variant}Focused`],
          isWrong && styles.refused,
          style,
        ]}
      >
        <TextInput
          aria-label={input.placeholder}
          aria-invalid={isWrong}
          placeholderTextColor={isLight ? Colors.WHITE : Colors.GREY_2}
          selectionColor={Colors.GREY_4}
          cursorColor={isLight ? Colors.WHITE : undefined}
          {...input}
          onFocus={event => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={event => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[
            styles.text,
            variant === 'step' && styles.stepText,
            isWrong && styles.refusedText,
            textStyle,
          ]}
        />
        {action}
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', borderWidth: 2, borderRadius: 12 },
  step: { height: 80, borderColor: 'transparent', backgroundColor: Colors.FILLED_TEXTINPUT },
  stepFocused: { borderColor: Colors.WHITE },
  form: { height: 50, borderWidth: 1, borderColor: Colors.BLACK, backgroundColor: Colors.WHITE },
  formFocused: { borderColor: Colors.PRIMARY_COLOR, boxShadow: `0 0 0 1px ${Colors.PRIMARY_COLOR}` },
  refused: { borderColor: Colors.ERROR, backgroundColor: Colors.WHITE },
  text: { flex: 1, minWidth: 0, height: '100%', paddingHorizontal: 14, fontSize: 16, color: Colors.GREY_4 },
  stepText: { fontSize: 20, color: Colors.WHITE },
  refusedText: { color: Colors.ERROR },
});
