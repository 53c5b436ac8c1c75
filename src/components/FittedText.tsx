import type { StyleProp, TextStyle } from 'react-native';
import { Text } from './Text';

export interface FittedTextProps {
  text: string;
  style?: StyleProp<TextStyle>;
}

/** One line that gets smaller before any of it is cut: an amount, above all. */
export function FittedText({ text, style }: FittedTextProps) {
  return (
    <Text numberOfLines={1} adjustsFontSizeToFit style={style}>
      {text}
    </Text>
  );
}
