import type { TextProps } from 'react-native';
import { useNow } from '#/device/useNow';
import { Text } from './Text';

interface Props extends Omit<TextProps, 'children'> {
  /** Returns the text for the given time. */
  children: (now: number) => string;
}

/** A text that depends on the time, like "5 minutes ago". Each minute only this text renders, not its parent. */
export function TimeText({ children, ...text }: Props) {
  const now = useNow();
  return <Text {...text}>{children(now)}</Text>;
}
