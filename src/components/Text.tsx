import { type Ref, use } from 'react';
import { Text as NativeText, type TextProps } from 'react-native';
import { BarTextColorContext } from './layout/bar';
import { Colors, CommonStyles } from './theme';

const base = [CommonStyles.heeboRegular, { color: Colors.BLACK }];

interface Props extends TextProps {
  ref?: Ref<NativeText>;
}

/** Every text of the application, in its own font. The layout doesn't allow the device's font scaling. */
export function Text({ style, ...props }: Props) {
  const color = use(BarTextColorContext);
  return <NativeText allowFontScaling={false} {...props} style={[base, color && { color }, style]} />;
}
