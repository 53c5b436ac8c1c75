import { TextInput as NativeTextInput, type TextInputProps } from 'react-native';
import { Colors, CommonStyles } from './theme';

export type { TextInputProps };
export type TextInputRef = NativeTextInput;

/** The cursor shows the focus; a browser's ring would stand crooked inside the field's own border. */
const base = [
  CommonStyles.heeboRegular,
  { color: Colors.BLACK, outlineStyle: 'solid', outlineWidth: 0 },
] as const;

export function TextInput({ style, ...props }: TextInputProps & { ref?: React.Ref<NativeTextInput> }) {
  return (
    <NativeTextInput
      allowFontScaling={false}
      placeholderTextColor={Colors.GREY_2}
      {...props}
      style={[base, style]}
    />
  );
}
