import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import {
  type TextInputProps as NativeProps,
  TextInput as NativeTextInput,
  Platform,
  StyleSheet,
} from 'react-native';
import { Colors, CommonStyles } from '../theme';
import { useDescribed } from './Field';
import { useLine } from './Form';

export interface TextInputProps extends NativeProps {
  /** Masks a PIN or the code of a card. Browsers would offer to keep it if it were a password. */
  isCode?: boolean;
  /** Of a person or a thing: a phone would put words that it knows in its place. */
  isName?: boolean;
  ref?: Ref<NativeTextInput>;
}

export type TextInputRef = NativeTextInput;

const code = { autoCorrect: false, secureTextEntry: Platform.OS !== 'web' };
const name = { autoCapitalize: 'words', autoCorrect: false } as const;
const webMask = { WebkitTextSecurity: 'disc' } as object;

/** Before 26.2 Safari lets no field grow with its text by itself. */
const isShort = (style: TextInputProps['style']) =>
  Platform.OS === 'web' &&
  'fieldSizing' in (StyleSheet.flatten(style) ?? {}) &&
  !CSS.supports('field-sizing', 'content');

export function TextInput({ isCode = false, isName = false, style, ref, ...props }: TextInputProps) {
  const input = useRef<NativeTextInput>(null);
  useImperativeHandle(ref, () => input.current as NativeTextInput, []);
  const line = useLine(input, props);
  const mustGrow = isShort(style);
  const adjust = () => {
    const area = input.current as unknown as HTMLTextAreaElement;
    // Least high it tells how much there is to show, also once there is less. Without its place kept, the page would jump.
    area.style.marginBottom = `${area.offsetHeight}px`;
    area.style.height = '0px';
    area.style.height = `${area.scrollHeight + area.offsetHeight - area.clientHeight}px`;
    area.style.marginBottom = '';
  };
  useLayoutEffect(() => {
    if (mustGrow) adjust();
  });
  const described = useDescribed();
  return (
    <NativeTextInput
      allowFontScaling={false}
      placeholderTextColor={Colors.GREY_2}
      {...described}
      {...(isCode && code)}
      {...(isName && name)}
      {...props}
      {...line}
      {...(mustGrow && { onLayout: adjust })}
      ref={input}
      style={[styles.text, isCode && webMask, style, described['aria-invalid'] && styles.wrong]}
    />
  );
}

const styles = StyleSheet.create({
  text: {
    ...CommonStyles.heeboRegular,
    color: Colors.BLACK,
    // Android's own leaves too little of a field's height for the text.
    padding: 0,
    // The cursor shows the focus; a browser's ring would stand crooked inside the field's own border.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  wrong: { borderColor: Colors.ERROR },
});
