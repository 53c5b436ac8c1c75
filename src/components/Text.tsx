import { Text as NativeText, type TextProps } from 'react-native';
import { Colors, CommonStyles } from './theme';

const base = [CommonStyles.heeboRegular, { color: Colors.BLACK }];

/** Every text of the application: its own font, at the size the layout was made for. */
export function Text({ style, ...props }: TextProps) {
  return <NativeText allowFontScaling={false} {...props} style={[base, style]} />;
}
