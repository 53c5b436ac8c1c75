import { TextInput as NativeTextInput, type TextInputProps } from 'react-native';
import { Colors, CommonStyles } from './theme';

export type { TextInputProps };
export type TextInputRef = NativeTextInput;

const base = [CommonStyles.heeboRegular, { color: Colors.BLACK }];

export function TextInput({ style, ...props }: TextInputProps & { ref?: React.Ref<NativeTextInput> }) {
  return (
    <NativeTextInput
      allowFontScaling={false}
      placeholderTextColor="#c7c7cd"
      {...props}
      style={[base, style]}
    />
  );
}
