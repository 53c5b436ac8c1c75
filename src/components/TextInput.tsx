import { type TextInputProps as NativeProps, TextInput as NativeTextInput, Platform } from 'react-native';
import { Colors, CommonStyles } from './theme';

export interface TextInputProps extends NativeProps {
  /** Masks a PIN or the code of a card. Browsers would offer to keep it if it were a password. */
  isCode?: boolean;
}
export type TextInputRef = NativeTextInput;

/**
 * The cursor shows the focus; a browser's ring would stand crooked inside the field's own border. Android's
 * own padding leaves too little of a field's height for the text.
 */
const base = [
  CommonStyles.heeboRegular,
  { padding: 0, color: Colors.BLACK, outlineStyle: 'solid', outlineWidth: 0 },
] as const;

const code = { autoCorrect: false, secureTextEntry: Platform.OS !== 'web' };
const webMask = { WebkitTextSecurity: 'disc' } as object;

export function TextInput({
  isCode = false,
  style,
  ...props
}: TextInputProps & { ref?: React.Ref<NativeTextInput> }) {
  return (
    <NativeTextInput
      allowFontScaling={false}
      placeholderTextColor={Colors.GREY_2}
      {...(isCode && code)}
      {...props}
      style={[base, isCode && webMask, style]}
    />
  );
}
