import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import {
  type TextInputProps as NativeProps,
  TextInput as NativeTextInput,
  Platform,
  StyleSheet,
} from 'react-native';
import { Colors, CommonStyles } from '../theme';
import { useInputDescription } from './Field';
import { useFormField } from './Form';

export interface TextInputProps extends NativeProps {
  /** Masks a PIN or card code. In browsers it isn't a password field, as they would offer to save the code. */
  isCode?: boolean;
  /** For names of people or things, which a phone's autocorrection would replace by known words. */
  isName?: boolean;
  ref?: Ref<NativeTextInput>;
}

export type TextInputRef = NativeTextInput;

const code = { autoCorrect: false, secureTextEntry: Platform.OS !== 'web' };
const name = { autoCapitalize: 'words', autoCorrect: false } as const;
const webMask = { WebkitTextSecurity: 'disc' } as object;

/** Whether the field has to grow by script: Safari before 26.2 doesn't support `field-sizing`. */
const needsScriptToGrow = (style: TextInputProps['style']) =>
  Platform.OS === 'web' &&
  'fieldSizing' in (StyleSheet.flatten(style) ?? {}) &&
  !CSS.supports('field-sizing', 'content');

export function TextInput({ isCode = false, isName = false, style, ref, ...props }: TextInputProps) {
  const input = useRef<NativeTextInput>(null);
  useImperativeHandle(ref, () => input.current as NativeTextInput, []);
  const returnKeyProps = useFormField(input, props);
  const mustGrow = needsScriptToGrow(style);
  const adjust = () => {
    const area = input.current as unknown as HTMLTextAreaElement;
    // `scrollHeight` gets smaller with the text only at height 0. The margin keeps the page from jumping meanwhile.
    area.style.marginBottom = `${area.offsetHeight}px`;
    area.style.height = '0px';
    area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
    area.style.marginBottom = '';
  };
  useLayoutEffect(() => {
    if (mustGrow) adjust();
  });
  const inputProps = useInputDescription();
  return (
    <NativeTextInput
      allowFontScaling={false}
      placeholderTextColor={Colors.GREY_2}
      {...inputProps}
      {...(isCode && code)}
      {...(isName && name)}
      {...props}
      {...returnKeyProps}
      {...(mustGrow && { onLayout: adjust })}
      ref={input}
      style={[styles.text, isCode && webMask, style, inputProps['aria-invalid'] && styles.wrong]}
    />
  );
}

const styles = StyleSheet.create({
  text: {
    ...CommonStyles.heeboRegular,
    color: Colors.BLACK,
    // Android's default padding leaves too little height for the text.
    padding: 0,
    // The cursor shows the focus. The browser's focus ring wouldn't follow the border around the field.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  wrong: { borderColor: Colors.ERROR },
});
