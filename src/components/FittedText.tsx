import type { StyleProp, TextStyle } from 'react-native';
import { Text } from './Text';

export interface FittedTextProps {
  text: string;
  style?: StyleProp<TextStyle>;
}

/** Text on one line that shrinks instead of being cut off. Mostly for amounts. */
export function FittedText({ text, style }: FittedTextProps) {
  return (
    <Text numberOfLines={1} adjustsFontSizeToFit style={style}>
      {text}
    </Text>
  );
}
